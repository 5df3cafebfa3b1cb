# Compiled objects are kept by ccache and shared by all build folders of this checkout.

find_program(CCACHE ccache REQUIRED)

# Only paths inside the build folder become relative; that makes two build folders look alike.
# With a precompiled header ccache keeps nothing unless it may overlook time stamps and macros of that header.
set(CMAKE_CXX_COMPILER_LAUNCHER env
	CCACHE_BASEDIR=${CMAKE_BINARY_DIR}
	CCACHE_NOHASHDIR=1
	CCACHE_PCH_EXTSUM=1
	CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
	${CCACHE})
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")

# The driver finds the precompiled header beside the plain one. CMake's own way names both past the driver, where ccache
# leaves their paths as they are.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)

# A precompiled header holds the path of its build folder, so no two are alike. ShareCache(target headers...) has ccache
# compare what the target's one was made of instead: the headers' names and the versions of their packages.
execute_process(COMMAND dpkg-query -W libstdc++-12-dev libc6-dev libgtest-dev libgmock-dev
	OUTPUT_VARIABLE headerPackages COMMAND_ERROR_IS_FATAL ANY)
function(ShareCache target)
	file(CONFIGURE OUTPUT CMakeFiles/${target}.dir/cmake_pch.hxx.pch.sum CONTENT "${ARGN}\n${headerPackages}" @ONLY)
endfunction()
