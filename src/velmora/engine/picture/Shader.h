#pragma once

namespace velmora {

// Compiles and links a shader program. Throws a std::runtime_error on failure, with the compiler's log if there is one.
unsigned MakeShader(const char* vertexSource, const char* pixelSource);

} // namespace velmora
