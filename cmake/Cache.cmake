# Compiled objects are kept by ccache and shared by all clones, work trees and build folders of this machine.

find_program(CCACHE ccache REQUIRED)

# BASEDIR makes every path inside the project relative, so that two checkouts look alike. DEPEND takes the list of
# headers from the compiler instead of running the preprocessor a second time. With a precompiled header ccache keeps
# nothing unless it may overlook time stamps and macros of that header.
set(CMAKE_CXX_COMPILER_LAUNCHER env
	CCACHE_BASEDIR=${PROJECT_SOURCE_DIR}
	CCACHE_NOHASHDIR=1
	CCACHE_DEPEND=1
	CCACHE_PCH_EXTSUM=1
	CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
	${CCACHE})
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")

# CMake's own way names the precompiled header past the driver, where ccache leaves its path as it is.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include-pch <PCH_FILE>)
# Templates that the header uses are instantiated once in it, and not again by every file.
set(CMAKE_PCH_INSTANTIATE_TEMPLATES ON)

# PrecompiledHeader(name HEADERS headers... [OPTIONS options...]): a header that other targets take by REUSE_FROM.
# They include the same headers as text too, which the compiler skips after the precompiled ones. So the code also
# compiles without these: in clangd, or with CMAKE_DISABLE_PRECOMPILE_HEADERS.
#
# A precompiled header holds the path of its checkout, so no two are alike. ccache compares a ".sum" file in its place:
# the names of the headers and the versions of their packages. Our own headers in it are compared by their content,
# like any other, since the compiler lists them for every file that uses it.
execute_process(COMMAND dpkg-query -W libstdc++-12-dev libc6-dev libfmt-dev libgtest-dev libgmock-dev
	OUTPUT_VARIABLE headerPackages ERROR_QUIET)
function(PrecompiledHeader name)
	cmake_parse_arguments(PARSE_ARGV 1 header "" "" "HEADERS;OPTIONS")
	list(TRANSFORM header_HEADERS REPLACE "(.+)" "<\\1>")
	list(JOIN header_HEADERS "\n#include " includes)
	set(text ${PROJECT_BINARY_DIR}/${name}.h)
	file(CONFIGURE OUTPUT ${text} CONTENT "#include ${includes}\n" @ONLY)
	file(CONFIGURE OUTPUT precompiled.cpp CONTENT "")
	add_library(${name} OBJECT ${PROJECT_BINARY_DIR}/precompiled.cpp)
	target_include_directories(${name} PRIVATE src tools)
	target_compile_options(${name} PRIVATE ${header_OPTIONS} "SHELL:-include \"${text}\"")
	target_precompile_headers(${name} PRIVATE ${header_HEADERS})
	file(CONFIGURE OUTPUT CMakeFiles/${name}.dir/cmake_pch.hxx.pch.sum
		CONTENT "${header_HEADERS}\n${headerPackages}" @ONLY)
	# Taken from the cache, it would name the files of another checkout.
	set_target_properties(${name} PROPERTIES CXX_COMPILER_LAUNCHER "")
endfunction()
