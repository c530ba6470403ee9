#include "engine/render/Shaders.h"

#include <string>

#include "engine/core/Log.h"
#include "engine/render/Gl.h"

namespace engine {
namespace {

// The software driver has fast code for shaders that only read and multiply, in full precision. Keep the first three
// so.
const char* vertexCode = R"(#version 300 es
uniform vec2 size;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 corner;
layout(location = 2) in vec4 tone;
out vec4 color;
out vec2 uv;
out vec2 place;
void main() {
  uv = corner;
  color = tone;
  place = position;
  gl_Position = vec4(position / size * 2.0 - 1.0, 0.0, 1.0);
})";

const char* fragmentStart = R"(#version 300 es
precision highp float;
precision highp sampler2D;
uniform sampler2D picture;
uniform vec4 values[2];
uniform vec2 step_;
in vec4 color;
in vec2 uv;
in vec2 place;
out vec4 result;
)";

const char* BodyOf(Look look) {
  switch (look) {
    case Look::Picture:
      return "void main() { result = texture(picture, uv); }";
    case Look::TintedPicture:
      return "void main() { result = texture(picture, uv) * color; }";
    case Look::Flat:
      return "void main() { result = color; }";
    case Look::Grey:
      return R"(
void main() {
  result = texture(picture, uv) * color;
  result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.299, 0.587, 0.114))), values[0].x);
})";
    case Look::ColorAdjust:
      return R"(
void main() {
  vec4 c = texture(picture, uv) * color;
  c.rgb = mix(vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), c.rgb, values[0].x) * values[0].y;
  c.rgb = clamp((c.rgb - 0.5 * c.a) * values[0].z + 0.5 * c.a, 0.0, c.a);
  result = c * values[0].w;
})";
    case Look::Tint:
      return R"(
void main() {
  result = texture(picture, uv) * color;
  result.rgb = mix(result.rgb, values[0].rgb * result.a, values[0].a * values[1].x);
})";
    // The image's own corners come in place of its colour: red runs across it, green upwards.
    case Look::WebLock:
      return R"(
float Line(float distance, float width) { return 1.0 - smoothstep(0.5 * width, 1.5 * width, distance); }
void main() {
  vec4 c = texture(picture, uv) * color.a;
  vec2 p = vec2(color.r, 1.0 - color.g);
  float radius = length(p), turn = atan(p.y, p.x) / 1.5707963 * 5.0;
  float between = abs(fract(turn) - 0.5);
  float pixel = max(length(dFdx(p)), 0.008);
  float thread = Line((0.5 - between) * radius * 0.314, pixel);
  float ring = radius * (1.0 + 0.5 * (0.25 - between * between)) * 5.5;
  float strand = Line(abs(fract(ring) - 0.5) / 5.5, pixel) * step(0.6, ring);
  float web = max(thread, strand) * smoothstep(1.25, 0.95, radius) * values[0].a * values[1].x * color.a;
  c.rgb *= mix(1.0, 0.62, values[1].x);
  result = c * (1.0 - web) + vec4(values[0].rgb, 1.0) * web;
})";
    case Look::SoftHole:
      return R"(
void main() {
  vec2 from = place - values[0].xy, extend = max(values[0].zw, vec2(0.01));
  vec2 beyond = abs(from) - extend;
  float box = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0);
  float disc = (length(from / extend) - 1.0) * min(extend.x, extend.y);
  float away = mix(box, disc, values[1].y);
  result = color * smoothstep(0.0, max(values[1].x, 0.5), away);  // a veil is plain: it has no picture to read
})";
    case Look::BlurDown:
      return R"(
void main() {
  result = texture(picture, uv) * 0.5 + 0.125 * (texture(picture, uv + step_) + texture(picture, uv - step_) +
      texture(picture, uv + vec2(step_.x, -step_.y)) + texture(picture, uv + vec2(-step_.x, step_.y)));
})";
    case Look::BlurUp:
      return R"(
void main() {
  vec2 x = vec2(step_.x, 0.0), y = vec2(0.0, step_.y);
  result = (texture(picture, uv + 2.0 * x) + texture(picture, uv - 2.0 * x) + texture(picture, uv + 2.0 * y) +
      texture(picture, uv - 2.0 * y)) / 12.0 + (texture(picture, uv + x + y) + texture(picture, uv + x - y) +
      texture(picture, uv - x + y) + texture(picture, uv - x - y)) / 6.0;
})";
  }
  return "";
}

unsigned Compile(unsigned program, unsigned kind, const std::string& code) {
  const unsigned shader = glCreateShader(kind);
  const char* text = code.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  glAttachShader(program, shader);
  int ok = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &ok);
  if (!ok) {
    char reason[500] = "";
    glGetShaderInfoLog(shader, sizeof(reason), nullptr, reason);
    Log::Error(std::string("A shader does not compile: ") + reason);
  }
  glDeleteShader(shader);
  return shader;
}

Shader Make(Look look) {
  Shader shader{glCreateProgram()};
  Compile(shader.program, GL_VERTEX_SHADER, vertexCode);
  Compile(shader.program, GL_FRAGMENT_SHADER, std::string(fragmentStart) + BodyOf(look));
  glLinkProgram(shader.program);
  shader.size = glGetUniformLocation(shader.program, "size");
  shader.values = glGetUniformLocation(shader.program, "values");
  shader.step = glGetUniformLocation(shader.program, "step_");
  return shader;
}

}  // namespace

const Shader& UseShader(Look look, float width, float height) {
  static std::map<Look, Shader> shaders;
  static unsigned context = 0;
  if (context != gl::Context()) shaders.clear(), context = gl::Context();
  auto [found, isNew] = shaders.try_emplace(look);
  if (isNew) found->second = Make(look);
  glUseProgram(found->second.program);
  glUniform2f(found->second.size, width, height);
  return found->second;
}

}  // namespace engine
