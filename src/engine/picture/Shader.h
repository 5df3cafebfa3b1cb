#pragma once

// A small program for the graphics device, made of its two halves. Throws a std::runtime_error with the device's
// complaint.
unsigned MakeShader(const char* vertexSource, const char* pixelSource);
