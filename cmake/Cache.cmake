# Compiled objects are kept by ccache and shared by all build folders of this checkout.

find_program(CCACHE ccache REQUIRED)

# Only paths inside the build folder become relative; that makes two build folders look alike.
# With a precompiled header ccache keeps nothing unless it may overlook time stamps and macros of that header.
set(CMAKE_CXX_COMPILER_LAUNCHER env
	CCACHE_BASEDIR=${CMAKE_BINARY_DIR}
	CCACHE_NOHASHDIR=1
	CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
	${CCACHE})
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
