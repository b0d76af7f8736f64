#include "platform/graphics/Gl.h"

namespace platform {

void FreeGlBuffer(uint32_t id) { glDeleteBuffers(1, &id); }
void FreeGlVertexArray(uint32_t id) { glDeleteVertexArrays(1, &id); }
void FreeGlTexture(uint32_t id) { glDeleteTextures(1, &id); }
void FreeGlFramebuffer(uint32_t id) { glDeleteFramebuffers(1, &id); }
void FreeGlProgram(uint32_t id) { glDeleteProgram(id); }
void FreeGlRenderbuffer(uint32_t id) { glDeleteRenderbuffers(1, &id); }

GlBuffer MakeGlBuffer()
{
    uint32_t id = 0;
    glGenBuffers(1, &id);
    return GlBuffer(id);
}

GlVertexArray MakeGlVertexArray()
{
    uint32_t id = 0;
    glGenVertexArrays(1, &id);
    return GlVertexArray(id);
}

GlTexture MakeGlTexture()
{
    uint32_t id = 0;
    glGenTextures(1, &id);
    return GlTexture(id);
}

GlFramebuffer MakeGlFramebuffer()
{
    uint32_t id = 0;
    glGenFramebuffers(1, &id);
    return GlFramebuffer(id);
}

GlRenderbuffer MakeGlRenderbuffer()
{
    uint32_t id = 0;
    glGenRenderbuffers(1, &id);
    return GlRenderbuffer(id);
}

static void AttachShader(uint32_t program, uint32_t kind, char const* source)
{
    uint32_t const shader = glCreateShader(kind);
    glAttachShader(program, shader);
    glDeleteShader(shader);    // the program keeps it
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);

    int isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (isGood)
        return;

    char message[2000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(fmt::format("A shader does not compile: {}\n{}", message, source));
}

GlProgram MakeGlProgram(char const* vertexShader, char const* fragmentShader)
{
    GlProgram program(glCreateProgram());
    AttachShader(program, GL_VERTEX_SHADER, vertexShader);
    AttachShader(program, GL_FRAGMENT_SHADER, fragmentShader);
    glLinkProgram(program);

    int isGood = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isGood);
    if (isGood)
        return program;

    char message[2000] = "";
    glGetProgramInfoLog(program, sizeof message, nullptr, message);
    throw std::runtime_error(fmt::format("A shader does not link: {}", message));
}

}
