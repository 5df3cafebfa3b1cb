# Targets are made from folders: adding a file touches no list.

# Libraries whose headers do not lie directly in /usr/include.
include_directories(SYSTEM /usr/include/freetype2 /usr/include/harfbuzz)

# The standard headers that most files need, compiled once for everybody. Nothing of this project belongs here:
# a change would rebuild everything.
set(standardHeaders <algorithm> <array> <cmath> <coroutine> <cstdint> <cstring> <functional> <map> <memory> <optional>
	<set> <span> <stdexcept> <string> <string_view> <unordered_map> <utility> <variant> <vector>)
file(CONFIGURE OUTPUT precompiled.cpp CONTENT "")
add_library(precompiled OBJECT ${CMAKE_BINARY_DIR}/precompiled.cpp)
target_precompile_headers(precompiled PRIVATE ${standardHeaders})

# Layer(name [ON lower] [USES libraries...]): the static library of src/<name>.
function(Layer name)
	cmake_parse_arguments(PARSE_ARGV 1 layer "" "ON" "USES")
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/${name}/*.cpp)
	if(sources)
		add_library(${name} STATIC ${sources})
		target_include_directories(${name} PUBLIC src)
		target_link_libraries(${name} PUBLIC ${layer_ON} ${layer_USES})
		target_precompile_headers(${name} REUSE_FROM precompiled)
	else()
		add_library(${name} INTERFACE)
		target_include_directories(${name} INTERFACE src)
		target_link_libraries(${name} INTERFACE ${layer_ON} ${layer_USES})
	endif()
endfunction()

# Program(name FROM patterns... [USES libraries...]): a program that may use all layers.
function(Program name)
	cmake_parse_arguments(PARSE_ARGV 1 program "" "" "FROM;USES")
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${program_FROM})
	if(NOT sources)
		return()
	endif()
	add_executable(${name} ${sources})
	target_link_libraries(${name} PRIVATE game ${program_USES})
	if(name STREQUAL "tests")
		target_include_directories(${name} PRIVATE tests)
		target_precompile_headers(${name} PRIVATE ${standardHeaders} <gmock/gmock.h> <gtest/gtest.h>)
	else()
		target_precompile_headers(${name} REUSE_FROM precompiled)
	endif()
endfunction()

# Each folder in tools/ with C++ sources is one program of that name.
function(Tools)
	file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true tools/*)
	foreach(folder IN LISTS folders)
		if(IS_DIRECTORY ${folder})
			cmake_path(GET folder FILENAME name)
			Program(${name} FROM ${folder}/*.cpp)
		endif()
	endforeach()
endfunction()
