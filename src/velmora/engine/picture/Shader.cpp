/*
 * Builds a GL program from two sources: each is compiled and checked on its own, then both are
 * linked, and the first failure throws.
 */
#include "velmora/engine/picture/Shader.h"

#include <GLES3/gl3.h>

#include <stdexcept>
#include <string>

namespace velmora {

namespace {

unsigned Compile(unsigned kind, const char* source) {
	const unsigned shader = glCreateShader(kind);
	glShaderSource(shader, 1, &source, nullptr);
	glCompileShader(shader);
	int success = 0;
	glGetShaderiv(shader, GL_COMPILE_STATUS, &success);
	if (success) return shader;
	std::string complaint(2000, '\0');
	GLsizei length = 0;
	glGetShaderInfoLog(shader, static_cast<GLsizei>(complaint.size()), &length, complaint.data());
	// GL cuts a longer log to the buffer, and length leaves out the terminating null.
	complaint.resize(static_cast<std::size_t>(length));
	throw std::runtime_error("A shader cannot be compiled: " + complaint);
}

} // namespace

unsigned MakeShader(const char* vertexSource, const char* pixelSource) {
	const unsigned program = glCreateProgram();
	for (const unsigned shader : {Compile(GL_VERTEX_SHADER, vertexSource), Compile(GL_FRAGMENT_SHADER, pixelSource)}) {
		glAttachShader(program, shader);
		// An attached shader is only marked for deletion, and lives on until the program goes.
		glDeleteShader(shader);
	}
	glLinkProgram(program);
	int success = 0;
	glGetProgramiv(program, GL_LINK_STATUS, &success);
	if (!success) throw std::runtime_error("A shader cannot be linked");
	return program;
}

} // namespace velmora
