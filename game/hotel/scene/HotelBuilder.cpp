/*
 * Fills a hotel scene with its ways, staff, facilities and vehicles, and leaves them in the scene
 * controller and ClientMgr. InitPath has to come first, since staff are built on the ground of its
 * path and placed at its key points. Facilities are each created from a table row, given their
 * layers, initialised, bound to a tap area and listed; only then are they told of one another. The
 * builder keeps nothing but the scene, so a new one can be made whenever the staff need dressing
 * again.
 */
#include "game/hotel/scene/HotelBuilder.h"

#include "engine/assets/Template.h"
#include "engine/types/Type.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/hotel/actors/HotelCableCar.h"
#include "game/hotel/actors/HotelElevator.h"
#include "game/hotel/actors/HotelTaxi.h"
#include "game/hotel/actors/Musician.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/FountainComponent.h"
#include "game/hotel/facilities/HotSpringComponent.h"
#include "game/hotel/facilities/HotelComponent.h"
#include "game/hotel/facilities/HotelGuestComponent.h"
#include "game/hotel/facilities/HotelReceptionComponent.h"
#include "game/hotel/facilities/HotelRestZoneComponent.h"
#include "game/hotel/facilities/LoverComponent.h"
#include "game/hotel/facilities/MusicianComponent.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/facilities/SlotComponent.h"
#include "game/hotel/facilities/StageComponent.h"
#include "game/hotel/facilities/VendingMachineComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelQueuePointManager.h"
#include "game/hotel/outfits/HotelFashionModel.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/scene/NumberedName.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"

namespace larkmoor {
namespace {

// By eHotelComponentType.
constexpr ComponentClass& (*FacilityClasses[])() = {
    ClassOf<HotelComponent>,         ClassOf<RoomComponent>,          ClassOf<HotelReceptionComponent>,
    ClassOf<HotelGuestComponent>,    ClassOf<HotelRestZoneComponent>, ClassOf<FountainComponent>,
    ClassOf<StageComponent>,         ClassOf<SlotComponent>,          ClassOf<MusicianComponent>,
    ClassOf<LoverComponent>,         ClassOf<HotSpringComponent>,     ClassOf<VendingMachineComponent>,
    ClassOf<SupplyMachineComponent>,
};

// The children of `list`, each named KIND_NUMBER.
template <class Kind>
std::map<Kind, int> ReadKeys(const Ref<SceneObject>& list) {
  std::map<Kind, int> keys;
  if (!list) return keys;
  // The markers are hidden, as only their names are read. One called SpawnWaiter_12 puts 12 under
  // SpawnWaiter.
  list->SetActive(false);
  for (const SceneObject* key : list->RawChildren()) {
    const auto name = NumberedName::Of(key->Name());
    const auto kind = name ? FromName<Kind>(name->stem) : std::nullopt;
    // emplace keeps the first entry when a kind turns up twice, so a duplicate is logged and
    // ignored just like an unreadable name.
    if (!kind || !keys.emplace(*kind, name->number).second)
      Log::Error(Format("'{0}' must be named by a new kind and a number", key->Path()));
  }
  return keys;
}

// Fills the field only if the facility is of its kind, so every facility can be offered to every
// field. If several match, the last one stays.
template <class Kind>
void Note(Ref<Kind>& field, const Ref<HotelBaseComponent>& facility) {
  if (const auto match = facility.As<Kind>()) field = match;
}

// Gives an empty reference when the template has no such object, which also clears what ClientMgr
// held before.
template <class Kind>
Ref<Kind> VehicleOn(const Ref<SceneObject>& object) {
  if (!object) return {};
  object->SetActive(true);
  return object->Add<Kind>();
}

}  // namespace

void HotelBuilder::InitPath() {
  SceneObject& root = scene_.Object();
  if (const auto path = root.Need("Path")) scene_.PointPath = PointNodeParent(path);
  scene_.KeyPoints = ReadKeys<eScenePointType>(root.Need("KeyPoints"));
  scene_.keyLayers_ = ReadKeys<eSceneLayerType>(root.Need("KeyLayers"));
  // The queues are set up from the key points, so this has to follow their reading.
  HotelQueuePointManager::Instance().Init(scene_.KeyPoints);
}

void HotelBuilder::ReSetEmployees() {
  ClientMgr& hotel = ClientMgr::Instance();
  HotelFashionModel& outfits = HotelFashionModel::Instance();
  Dress(hotel.Waiter, outfits.GetSpineName(EmployeeType::WAITER), scene_.GetKeyPoint(eScenePointType::SpawnWaiter));
  Dress(hotel.Receptionist, outfits.GetSpineName(EmployeeType::RECEPTIONIST),
        scene_.GetKeyPoint(eScenePointType::SpawnReceptionist));
}

template <class Staff>
void HotelBuilder::Dress(Ref<Staff>& staff, const std::string& avatar, int spawnPoint) {
  // Whoever already wears this outfit in this hotel is left alone. The last test is there because
  // the reference lives in ClientMgr, and so may point to a body outside this scene.
  if (staff && staff->AvatarName == avatar && staff->Object().Under(&scene_.Object())) return;
  // The new body is built before the old one is destroyed, so a failed build leaves the employee
  // as he was.
  const auto body = Build("Character/" + avatar, scene_.PointPath.Ground());
  if (!body) return;
  if (staff) staff->Object().Destroy();
  staff = body->Add<Staff>();
  // Recorded for the comparison at the top; without it each call would build the body anew.
  staff->AvatarName = avatar;
  staff->Init();
  staff->SetScale(scene_.RoleScale);
  staff->SetPoint(spawnPoint);
}

void HotelBuilder::InitHotelComponents() {
  // His platform places him, and shows him once it is open.
  Ref<Musician>& musician = ClientMgr::Instance().Musician = nullptr;
  if (const auto body = scene_.Find("Musician")) {
    musician = body->Add<Musician>();
    musician->Init();
    musician->SetScale(scene_.RoleScale);
    musician->SetVisiable(false);
  }
  for (const ResponseAreaConfig& area : HotelConfigManager::Instance().CurMapCfg().ResponseAreaConfigs)
    AddFacility(area);
  // Two passes, so that no facility hears of the others before all are listed, and none is reset
  // before all have heard.
  for (const auto& facility : scene_.HotelComponents) facility->OnMapComponentsInited();
  for (const auto& facility : scene_.HotelComponents) facility->Reset();
}

void HotelBuilder::AddFacility(const ResponseAreaConfig& area) {
  const auto object = scene_.Object().Need("Hotel/" + area.HungNode);
  if (!object) return;
  const ToolsAreaConfig* tool = HotelConfigManager::Instance().GetToolsAreaConfigById(area.ToolID);
  // The kind is used as an index into the 13 classes, so 12 is the last that passes; a negative
  // one becomes huge as size_t and is refused too. All rows are checked before a component is
  // added, so nothing half made stays on the object.
  if (!tool || size_t(tool->Type) >= std::size(FacilityClasses) ||
      !ClientMgr::Instance().UpgradeModel->GetConfigByID(tool->Id)) {
    return Log::Error(Format("{0} needs rows for facility {1}: its kind and its upgrades", area.HungNode, area.ToolID));
  }
  // The cast checks nothing: every class in the table must derive from HotelBaseComponent.
  const Ref facility = static_cast<HotelBaseComponent*>(object->Add(FacilityClasses[tool->Type]()));
  facility->SetLayers(scene_.Find("Hotel/BackgroundLayer/LayerBack/" + area.HungNode),
                      scene_.MapUILayer->Find(area.HungNode));
  facility->Init(area, *tool);
  scene_.Taps.BindResponseArea(*facility);
  scene_.HotelComponents.push_back(facility);

  // The desk is known by its node's name, the car stop by its service and class, the others by
  // class alone. Renaming the node would leave Reception empty.
  if (area.HungNode == "Reception") scene_.Reception = facility;
  if (tool->SpecialServiceType == int(SpecialServiceType::Parking)) Note(scene_.CarStop, facility);
  Note(scene_.Fountain, facility);
  Note(scene_.Stage, facility);
  Note(scene_.MusicianPlatform, facility);
  Note(scene_.LoverTable, facility);
}

void HotelBuilder::InitVehicle() {
  ClientMgr& hotel = ClientMgr::Instance();
  const auto taxi = scene_.Find("Taxi");
  if (taxi) taxi->SetActive(false);
  // The taxi's component sits on the scene, as its own object is switched off; the other two
  // vehicles carry theirs themselves.
  hotel.hotelTaxi = taxi ? scene_.Object().Add<HotelTaxi>() : nullptr;
  hotel.hotelCableCar = VehicleOn<HotelCableCar>(scene_.Find("CableCar"));
  hotel.hotelElevator = VehicleOn<HotelElevator>(scene_.Find("Elevator"));
}

}  // namespace larkmoor
