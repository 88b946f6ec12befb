/*
 * Writes the shader source for a filter kind and a number of masks, links it into a program, and
 * keeps the program under that pair. Shaders::find makes a program at the first request, and
 * setFields then sends it the values of one filter. Attribute numbers are the same in every
 * program, so the VertexBuffer describes its layout once and serves them all.
 */
#include "platform/stage/Shaders.h"

#include <cstdio>
#include <string>

namespace stage {

namespace {

constexpr const char* vertexSource = R"(
    attribute vec2 place;
    attribute vec2 spot;
    attribute vec4 tint;
    uniform vec4 view;
    varying vec2 at;
    varying vec2 uv;
    varying vec4 shade;
    void main() {
        at = place;
        uv = spot;
        shade = tint;
        gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0);
    })";

// Collects declarations in `head` and statements in `body`, and joins them at the end. The order
// of the statements counts: sample, filter, tint, then masks. Without a filter and with one mask,
// the color is the picture's, times shade, times light(mask0, ...).
std::string fragmentSource(const FilterKind* kind, size_t masks) {
    std::string head = R"(
        precision highp float;
        varying vec2 at;
        varying vec2 uv;
        varying vec4 shade;
        uniform sampler2D picture;)";
    const bool isGenerated = kind && kind->work == FilterKind::Work::generate;
    std::string body = isGenerated ? "vec4 color;" : "vec4 color = texture2D(picture, uv);";
    if (kind) {
        for (const FilterKind::Field& field : kind->fields) {
            // A field with 16 start values is a matrix, and any other is a single number.
            // setFields sends the values by the same rule, so the two must agree.
            head += field.start.size() == 16 ? "uniform mat4 " : "uniform float ";
            head += field.name + ";";
        }
        if (kind->work == FilterKind::Work::colors) {
            // Filters for colors expect plain ones, so alpha is divided out and multiplied in
            // again: red 0.25 at alpha 0.5 is 0.5 for the filter. Where alpha is 0 there is
            // nothing to divide by.
            body += "if (color.a > 0.0) color.rgb /= color.a;" + kind->body +
                    "color = clamp(color, 0.0, 1.0); color.rgb *= color.a;";
        } else {
            // The other kinds get the color premultiplied, as it is in the texture, and must leave
            // it so.
            head += "uniform sampler2D blurredPicture;";
            if (kind->blur) body += "vec4 blurred = texture2D(blurredPicture, uv);";
            body += kind->body + "color = clamp(color, 0.0, 1.0);";
        }
    }
    // Both factors are premultiplied, and so is their product.
    body += "color *= shade;";
    if (masks > 0) {
        // The matrix takes a content position to the mask's own square from 0 to 1. The steps give
        // 0 outside of it; otherwise the mask's edge pixels, which are clamped, would go on
        // forever. `end` then leads to the part of the texture that the mask fills.
        head += R"(
            float light(sampler2D mask, mat3 matrix, vec2 end) {
                vec2 m = (matrix * vec3(at, 1.0)).xy;
                vec2 inside = step(vec2(0.0), m) * step(m, vec2(1.0));
                return texture2D(mask, m * end).r * inside.x * inside.y;
            })";
    }
    for (size_t i = 0; i < masks; ++i) {
        const std::string number = std::to_string(i);
        head += "uniform sampler2D mask" + number + "; uniform mat3 maskMatrix" + number +
                "; uniform vec2 maskEnd" + number + ";";
        body +=
            "color *= light(mask" + number + ", maskMatrix" + number + ", maskEnd" + number + ");";
    }
    return head + "void main() {" + body + "gl_FragColor = color; }";
}

// A failure is printed, with at most 499 characters of the driver's message, and the shader is
// returned all the same.
GLuint compile(GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled) {
        char problem[500] = "";
        glGetShaderInfoLog(shader, sizeof problem, nullptr, problem);
        std::fprintf(stderr, "shader: %s\n", problem);
    }
    return shader;
}

Program make(const FilterKind* kind, size_t masks) {
    Program program;
    program.id = newProgram(vertexSource, fragmentSource(kind, masks));

    auto find = [&](const std::string& name) {
        return glGetUniformLocation(program.id, name.c_str());
    };
    program.view = find("view");
    // glUniform1i writes to the program in use, so this must come first. The program is still in
    // use when make returns.
    glUseProgram(program.id);
    glUniform1i(find("picture"), 0);
    // A uniform that the source doesn't use has the location -1, which OpenGL ignores, so no case
    // needs a check here. The texture units stay set for the life of the program.
    glUniform1i(find("blurredPicture"), blurredUnit);
    for (size_t i = 0; i < masks; ++i) {
        const std::string number = std::to_string(i);
        // Masks 0 to 5 use units 1 to 6, between the picture at 0 and the blurred copy at 7. More
        // than maxMasks would also overrun the arrays of locations.
        glUniform1i(find("mask" + number), static_cast<GLint>(i) + 1);
        program.maskMatrices[i] = find("maskMatrix" + number);
        program.maskEnds[i] = find("maskEnd" + number);
    }
    if (kind) {
        for (const FilterKind::Field& field : kind->fields) {
            // Points into the filter kind, which must therefore outlive the program.
            program.fields.emplace_back(&field, find(field.name));
        }
    }
    return program;
}

// Where the programs find a vertex's attributes; the same in all of them.
enum Attribute : GLuint { placeAttribute, spotAttribute, tintAttribute };

}  // namespace

// The buffer stays bound, and draw counts on that: glBufferData fills whichever buffer is bound.
// The attributes refer to the buffer that is bound while they are described, so binding comes
// before add.
VertexBuffer::VertexBuffer() {
    glGenBuffers(1, &id_);
    glBindBuffer(GL_ARRAY_BUFFER, id_);
    const auto add = [](Attribute index, GLint count, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    add(placeAttribute, 2, offsetof(Vertex, x));
    add(spotAttribute, 2, offsetof(Vertex, u));
    add(tintAttribute, 4, offsetof(Vertex, red));
}

void VertexBuffer::draw(GLenum shapes, std::span<const Vertex> vertices) const {
    // Gives the buffer new storage each time, so the driver needn't wait until earlier drawings
    // have read the old one.
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(),
                 GL_STREAM_DRAW);
    glDrawArrays(shapes, 0, static_cast<GLsizei>(vertices.size()));
}

GLuint newProgram(const std::string& vertex, const std::string& fragment) {
    const GLuint program = glCreateProgram();
    for (const GLuint shader :
         {compile(GL_VERTEX_SHADER, vertex), compile(GL_FRAGMENT_SHADER, fragment)}) {
        glAttachShader(program, shader);
        glDeleteShader(shader);  // deleted once its program is
    }
    // Attribute numbers take effect only at linking, so they are set before it.
    glBindAttribLocation(program, placeAttribute, "place");
    glBindAttribLocation(program, spotAttribute, "spot");
    glBindAttribLocation(program, tintAttribute, "tint");
    glLinkProgram(program);
    return program;
}

Shaders::~Shaders() {
    for (const auto& [key, program] : programs_) glDeleteProgram(program.id);
}

// Kinds are told apart by their address. The reference stays valid when more programs are added,
// since a map doesn't move its entries.
const Program& Shaders::find(const FilterKind* kind, size_t masks) {
    auto [found, isNew] = programs_.try_emplace({kind, masks});
    if (isNew) found->second = make(kind, masks);
    return found->second;
}

// The program must be in use already. A field that the filter leaves out, or gives with the wrong
// number of values, gets its start value, so nothing remains from the filter drawn before.
void Program::setFields(const Filter& filter) const {
    for (const auto& [field, place] : fields) {
        const auto given = filter.fields.find(field->name);
        const bool isWhole =
            given != filter.fields.end() && given->second.size() == field->start.size();
        const std::vector<double>& value = isWhole ? given->second : field->start;
        const std::vector<GLfloat> floats(value.begin(), value.end());
        if (floats.size() == 16) {
            // OpenGL ES 2 can't transpose a matrix here, so the 16 values are in column order.
            glUniformMatrix4fv(place, 1, GL_FALSE, floats.data());
        } else {
            glUniform1f(place, floats[0]);
        }
    }
}

}  // namespace stage
