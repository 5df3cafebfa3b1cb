# Targets are made from folders: adding a file touches no list.

# Libraries whose headers do not lie directly in /usr/include.
include_directories(SYSTEM /usr/include/freetype2 /usr/include/harfbuzz)
find_package(PkgConfig REQUIRED)

# Thin archives only name their objects, so a changed file does not copy its whole layer.
set(CMAKE_CXX_ARCHIVE_CREATE "llvm-ar-19 qcT <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "llvm-ar-19 qT <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

# Base and engine precompile the standard library alone. The layers above add the headers of base and engine that
# nearly all of their files need anyway: a change to one of these rebuilds them in any case. The game adds those of the
# scene, which most of its screens need.
set(standardHeaders algorithm array cmath coroutine cstdint cstring functional map memory optional ranges set span
	stdexcept string string_view unordered_map utility variant vector)
set(engineHeaders ${standardHeaders}
	velmora/base/Enum.h velmora/base/Exception.h velmora/base/Owned.h
	velmora/base/collections/Array.h velmora/base/collections/OrderedMap.h velmora/base/collections/OrderedSet.h
	velmora/base/events/BindableEvent.h velmora/base/events/Disposables.h velmora/base/records/Record.h
	velmora/base/text/Format.h velmora/base/text/Numbers.h velmora/base/text/Text.h velmora/base/time/DateTime.h
	velmora/engine/tasks/Completion.h velmora/engine/tasks/Task.h velmora/engine/tasks/TaskGroups.h
	velmora/engine/tasks/Waits.h)
set(gameHeaders ${engineHeaders} game/Namespaces.h
	velmora/engine/assets/Assets.h velmora/engine/injection/Container.h velmora/engine/motion/Tween.h
	velmora/engine/picture/Group.h velmora/engine/picture/Image.h velmora/engine/scene/Component.h
	velmora/engine/scene/Object.h velmora/engine/text/Label.h velmora/engine/ui/Button.h)
PrecompiledHeader(velmora-standard-headers HEADERS ${standardHeaders})
PrecompiledHeader(velmora-engine-headers HEADERS ${engineHeaders} OPTIONS ${upperLayerOptions})
if(PROJECT_IS_TOP_LEVEL)
	PrecompiledHeader(game-headers HEADERS ${gameHeaders} OPTIONS ${upperLayerOptions})
	PrecompiledHeader(tool-headers HEADERS ${engineHeaders} Namespaces.h)
	PrecompiledHeader(test-headers HEADERS ${engineHeaders} Namespaces.h gmock/gmock.h gtest/gtest.h
		OPTIONS ${upperLayerOptions})
endif()

# A target is compiled with the options of its precompiled header.
function(UseHeader target header)
	target_precompile_headers(${target} REUSE_FROM ${header})
	target_compile_options(${target} PRIVATE $<TARGET_PROPERTY:${header},COMPILE_OPTIONS>)
endfunction()

# Library(name FROM folder HEADER precompiled [USES libraries...]): a static library of all sources below the folder
# but main.cpp, or only a name to link against while there are none.
function(Library name)
	cmake_parse_arguments(PARSE_ARGV 1 library "" "FROM;HEADER" "USES")
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${library_FROM}/*.cpp)
	list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
	if(sources)
		add_library(${name} STATIC ${sources})
		UseHeader(${name} ${library_HEADER})
		set(visibility PUBLIC)
	else()
		add_library(${name} INTERFACE)
		set(visibility INTERFACE)
	endif()
	string(REGEX MATCH "^[^/]+" includeFolder ${library_FROM})
	target_include_directories(${name} ${visibility} ${includeFolder})
	target_link_libraries(${name} ${visibility} ${library_USES})
endfunction()

# Program(name FROM patterns... HEADER precompiled USES libraries...)
function(Program name)
	cmake_parse_arguments(PARSE_ARGV 1 program "" "HEADER" "FROM;USES")
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${program_FROM})
	if(sources)
		add_executable(${name} ${sources})
		UseHeader(${name} ${program_HEADER})
		target_link_libraries(${name} PRIVATE ${program_USES})
	endif()
endfunction()

# Tool(name HEADER precompiled USES libraries...): tools/<name> as the library tool-<name>, which tests and other tools
# may use (#include "synth/Sounds.h"), and as a program when it has a main.cpp.
function(Tool name)
	cmake_parse_arguments(PARSE_ARGV 1 tool "" "HEADER" "USES")
	Library(tool-${name} FROM tools/${name} HEADER ${tool_HEADER} USES ${tool_USES})
	Program(${name} FROM tools/${name}/main.cpp HEADER ${tool_HEADER} USES tool-${name})
endfunction()

# ServiceGroup(name folders...): these services of the platform under one name. The linker takes archives in any order,
# so services may use each other without saying so.
function(ServiceGroup name)
	add_library(${name} INTERFACE)
	foreach(service IN LISTS ARGN)
		target_link_libraries(${name} INTERFACE $<TARGET_NAME_IF_EXISTS:velmora-${service}>)
	endforeach()
endfunction()

# PlatformServices(USES libraries...): one library for each folder of src/velmora/platform, and the group
# velmora-platform.
function(PlatformServices)
	cmake_parse_arguments(PARSE_ARGV 0 platform "" "" "USES")
	file(GLOB services LIST_DIRECTORIES true RELATIVE ${PROJECT_SOURCE_DIR}/src/velmora/platform CONFIGURE_DEPENDS
		src/velmora/platform/*)
	list(REMOVE_ITEM services README.md messages)
	foreach(service IN LISTS services)
		Library(velmora-${service} FROM src/velmora/platform/${service} HEADER velmora-engine-headers USES ${platform_USES})
	endforeach()
	file(GLOB additions CONFIGURE_DEPENDS src/velmora/platform/*/CMakeLists.txt)
	foreach(addition IN LISTS additions)
		include(${addition})
	endforeach()
	ServiceGroup(velmora-platform ${services})
endfunction()
