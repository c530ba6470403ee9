// Prints every request and reply with something in each of its fields, a line each: its name, its bytes as a stock
// protocol-buffers library writes them, and its values as the game's JSON has them.
const protobuf = require("protobufjs");
const root = new protobuf.Root().loadSync(`${__dirname}/protocol.proto`, { keepCase: true });
root.resolveAll();

let count = 0;
const digits = (number) => ({ sent: `${number}`, json: `${number}` });
const same = (value) => ({ sent: value, json: JSON.stringify(value) });
const scalars = {
  string: () => same(`旅馆 é😀 ${++count}`),
  bytes: () => ({ sent: Buffer.from([0, 1, 127]), json: '"\\u0000\\u0001\\u007f"' }),
  bool: () => same(true),
  float: () => same(++count + 0.5),
  int32: () => same(-++count),
  uint32: () => same(2 ** 32 - ++count),
  int64: () => digits(-(2n ** 62n) - BigInt(++count)),
  uint64: () => digits(2n ** 64n - BigInt(++count)),
};

function single(field) {
  const type = field.resolvedType;
  if (type instanceof protobuf.Enum) return same(Math.max(...Object.values(type.values)));
  return type ? filled(type) : scalars[field.type]();
}

function whole(field) {
  const a = single(field);
  if (!field.map && !field.repeated) return a;
  const b = single(field);
  return field.map
    ? { sent: { a: a.sent, b: b.sent }, json: `{"a":${a.json},"b":${b.json}}` }
    : { sent: [a.sent, b.sent], json: `[${a.json},${b.json}]` };
}

function filled(type) {
  const sent = {};
  const members = type.fieldsArray.map((field) => {
    const value = whole(field);
    sent[field.name] = value.sent;
    return `"${field.name.replace(/(?:^|_)(.)/g, (_, letter) => letter.toUpperCase())}":${value.json}`;
  });
  return { sent, json: `{${members}}` };
}

for (const type of root.nestedArray.filter((each) => /^[CS][A-Z]/.test(each.name))) {
  const { sent, json } = filled(type);
  console.log(`${type.name} x${type.encode(type.fromObject(sent)).finish().toString("hex")} ${json}`);
}
