/*
 * Turns a shader file into an OpenGL program and sets its uniforms before drawing. Read goes
 * through the text line by line, notes the parameters with their defaults and rewrites what GLSL
 * wouldn't accept. Compiling is put off until Prepare or Use, since it needs a display. Values
 * shared by all shaders are stored by SetShared in one place, from which each Use sends them to
 * its program.
 */
#include "engine/render/materials/Shader.h"

#include <epoxy/gl.h>

#include <sstream>

#include "engine/assets/AssetKind.h"
#include "engine/core/Log.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/render/gpu/ShaderSource.h"

namespace tallivar {
namespace {

// Parses "0.5", "vec4(1, 0, 0, 1)", or "vec3(1)", which sets all components.
Vec4 ReadNumbers(std::string text) {
    // A bracket without a comma means one number for all components, so "vec3(1)" gives 1 four
    // times.
    const bool oneForAll = text.find('(') != std::string::npos && text.find(',') == std::string::npos;
    // Without a bracket, find returns npos, and adding 1 wraps around to 0, so nothing is erased
    // from a text such as "0.5".
    text.erase(0, text.find('(') + 1);
    std::ranges::replace(text, ',', ' ');
    std::istringstream numbers(text);
    Vec4 vector;
    numbers >> vector.x >> vector.y >> vector.z >> vector.w;
    return oneForAll ? Vec4(vector.x) : vector;
}

struct SharedShaderValues {
    std::unordered_map<std::uint32_t, std::vector<Vec4>> byName;
};

// Returns the compiler's error message, or an empty text.
std::string Attach(GLuint program, GLenum kind, std::initializer_list<const char*> sources) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, static_cast<GLsizei>(sources.size()), sources.begin(), nullptr);
    glCompileShader(shader);
    char complaint[1024] = "";
    glGetShaderInfoLog(shader, sizeof complaint, nullptr, complaint);
    glAttachShader(program, shader);
    // OpenGL only marks the shader for deletion here. It exists as long as it is attached, and
    // goes away with the program.
    glDeleteShader(shader);
    return complaint;
}

}  // namespace

REGISTER_ASSET(Shader, .folder = "shaders", .endings = {".glsl"});

Shader::~Shader() {
    if (program_) glDeleteProgram(program_);
}

void Shader::Read(const AssetFile&, std::string bytes) {
    std::istringstream lines(bytes);
    for (std::string line; std::getline(lines, line);) ReadLine(line);
}

// For example, "uniform float _Grey = 0.5;" is stored with the default 0.5 and passed on as
// "uniform float _Grey;". Other lines, such as functions, are kept as they are. Each line yields
// exactly one line of source, so the line numbers in compiler messages match the file.
void Shader::ReadLine(std::string line) {
    const std::string code = line.substr(0, line.find("//"));
    std::istringstream words(code.substr(0, code.find_first_of("=;")));
    std::string keyword, type, name;
    words >> keyword >> type;

    if (keyword == "#pragma" && type == "takes") {
        while (words >> name) takes_.emplace_back(name);
    } else if (keyword == "shared" && words >> type >> name) {
        // The second word of the line has been skipped by now. "shared uniform vec4 lights[8];"
        // becomes "uniform vec4 lights[8];", with the name "lights", 4 numbers from the last
        // character of the type, and a length of 8.
        const size_t bracket = name.find('[');
        const int length = bracket == std::string::npos ? 1 : std::atoi(name.c_str() + bracket + 1);
        line = "uniform " + type + ' ' + name + ';';
        name = name.substr(0, bracket);
        sharedUniforms_.push_back({std::string_view(name), name, type == "float" ? 1 : type.back() - '0', {}, length});
    } else if (keyword == "uniform" && (type == "float" || type.starts_with("vec")) && words >> name) {
        const size_t sign = code.find('=');
        const Vec4 initial = sign == std::string::npos ? Vec4() : ReadNumbers(code.substr(sign + 1));
        uniforms_.push_back({std::string_view(name), name, type == "float" ? 1 : type.back() - '0', initial});
        line = "uniform " + type + ' ' + name + ';';  // GLSL itself has no default values.
    }
    source_ += line + '\n';
}

// Shared uniforms don't count, so a material can't set them.
bool Shader::Declares(ValueName name) const {
    return std::ranges::count(takes_, name) > 0 || std::ranges::count(uniforms_, name, &Uniform::name) > 0;
}

ShaderValue Shader::InitialOf(ValueName name) const {
    const auto uniform = std::ranges::find(uniforms_, name, &Uniform::name);
    return uniform == uniforms_.end() ? ShaderValue() : uniform->initial;
}

void Shader::Compile() const {
    // Set before the outcome is known, so that a shader with errors is compiled and logged once
    // and not again for each drawing.
    compiled_ = true;
    program_ = glCreateProgram();
    std::string complaints = Attach(program_, GL_VERTEX_SHADER, {shaderSource::vertex});
    complaints += Attach(program_, GL_FRAGMENT_SHADER, {shaderSource::prelude, source_.c_str()});
    glLinkProgram(program_);
    GLint linked = 0;
    glGetProgramiv(program_, GL_LINK_STATUS, &linked);
    if (!linked) {
        Log::Error("shaders/{0}.glsl doesn't compile: {1}", Name(), complaints);
        glDeleteProgram(std::exchange(program_, 0));
        return;
    }

    // glUniform1i acts on the program in use, so this must come first. The program remembers the
    // texture units, and setting them once is enough.
    glUseProgram(program_);
    glUniform1i(glGetUniformLocation(program_, "rows"), shaderSource::rowsUnit);
    glUniform1i(glGetUniformLocation(program_, "pages"), shaderSource::pagesUnit);
    glUniform1i(glGetUniformLocation(program_, "tile"), shaderSource::tileUnit);
    glUniform1i(glGetUniformLocation(program_, "own"), shaderSource::ownUnit);
    // A uniform that the linked program doesn't use gets the location -1, for which OpenGL ignores
    // the values sent by Use.
    for (const Uniform& uniform : uniforms_) uniform.location = glGetUniformLocation(program_, uniform.spelling.c_str());
    for (const Uniform& uniform : sharedUniforms_) uniform.location = glGetUniformLocation(program_, uniform.spelling.c_str());
}

void Shader::Prepare() const {
    if (!compiled_ && The<Screen>().CanDraw()) Compile();
}

// "values" needs one entry for each element of uniforms_, in the same order. Returns false if the
// shader didn't compile; nothing can be drawn with it then.
bool Shader::Use(std::span<const Vec4> values) const {
    if (!compiled_) Compile();
    if (!program_) return false;

    glUseProgram(program_);
    const std::array setters = {glUniform1fv, glUniform2fv, glUniform3fv, glUniform4fv};
    // The number of components selects the function: a vec3 uses setters[2], which is glUniform3fv
    // and reads x, y and z of the entry.
    for (size_t i = 0; i < uniforms_.size(); ++i) setters.at(uniforms_[i].numbers - 1)(uniforms_[i].location, 1, &values[i].x);
    for (const Uniform& uniform : sharedUniforms_) {
        const std::vector<Vec4>& shared = The<SharedShaderValues>().byName[uniform.name.hash];
        // Values beyond the declared length are left out: of 10 values, an array of 8 receives the
        // first 8. If none are set, the program keeps what it had.
        const int count = std::min(static_cast<int>(shared.size()), uniform.length);
        if (count > 0) setters.at(uniform.numbers - 1)(uniform.location, count, &shared[0].x);
    }
    return true;
}

// Replaces the whole list under this name. Programs receive it the next time they are used.
void Shader::SetShared(ValueName name, std::span<const Vec4> values) {
    The<SharedShaderValues>().byName[name.hash].assign(values.begin(), values.end());
}

}  // namespace tallivar
