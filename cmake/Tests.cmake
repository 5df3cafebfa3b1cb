# The program "tests" holds all tests. Each folder below tests/ is a program too (tests-game-roster), which builds only
# its own tests and the layers that they need.

# What tests share: tests/kit, and fixtures, which are all other sources that are no tests. Files in tests/play count
# as tests whatever their name, since they may register rows for a table of cases.
file(GLOB_RECURSE testSources RELATIVE ${CMAKE_SOURCE_DIR}/tests CONFIGURE_DEPENDS tests/*.cpp)
set(kitSources ${testSources})
list(FILTER kitSources EXCLUDE REGEX "Test\\.cpp$|^play/")
list(FILTER testSources INCLUDE REGEX "Test\\.cpp$|^play/")

function(TestLibrary name kind)
	list(TRANSFORM ARGN PREPEND tests/)
	add_library(${name} ${kind} ${ARGN})
	UseHeader(${name} test-headers)
	target_include_directories(${name} PRIVATE src tests tools)
	target_link_libraries(${name} PRIVATE velmora-messages)
endfunction()

# What includes the game lies in a library of its own, so that the tests of the lower layers do without the game.
foreach(source IN LISTS kitSources)
	string(REGEX REPLACE "cpp$" h header ${source})
	file(GLOB files tests/${source} tests/${header})
	foreach(file IN LISTS files)
		file(STRINGS ${file} includesGame REGEX "^#include \"(game/|kit/(TestPlayer|Tour))")
		if(includesGame)
			list(APPEND gameKitSources ${source})
			list(REMOVE_ITEM kitSources ${source})
			break()
		endif()
	endforeach()
endforeach()
TestLibrary(kit STATIC ${kitSources})
TestLibrary(kit-game STATIC ${gameKitSources})
target_link_libraries(kit-game INTERFACE game tool-services)

# What the tests of a folder link. The nearest folder above that stands here holds.
set(librariesOf_tests-cmake velmora-engine)
set(librariesOf_tests-velmora velmora-platform tool-services)
set(librariesOf_tests-velmora-base velmora-engine)
set(librariesOf_tests-velmora-engine velmora-engine)
set(librariesOf_tests-game kit-game tool-data)
set(librariesOf_tests-play kit-game)
set(librariesOf_tests-tools kit-game tool-content tool-preview)

# The standard library comes first: else GoogleTest takes its functions from whichever file of the kit has a copy, and
# with that file the layers that it uses.
function(TestProgram name)
	add_executable(${name})
	target_link_libraries(${name} PRIVATE stdc++ kit tool-http gmock gtest ${ARGN})
	add_dependencies(${name} game-content)
endfunction()
TestProgram(tests velmora-platform kit-game tool-content tool-preview)

foreach(source IN LISTS testSources)
	cmake_path(GET source PARENT_PATH folder)
	string(REPLACE / - name ${folder})
	if(TARGET objects-${name})
		target_sources(objects-${name} PRIVATE tests/${source})
		continue()
	endif()
	TestLibrary(objects-${name} OBJECT ${source})
	string(REPLACE / ";" steps ${folder})
	set(program tests)
	target_link_libraries(tests PRIVATE objects-${name})
	foreach(step IN LISTS steps)
		string(APPEND program -${step})
		if(DEFINED librariesOf_${program})
			set(libraries ${librariesOf_${program}})
		endif()
		if(NOT TARGET ${program})
			TestProgram(${program} ${libraries})
		endif()
		target_link_libraries(${program} PRIVATE objects-${name})
	endforeach()
endforeach()

# The benchmarks use the kit as well.
Program(benches FROM benches/*.cpp HEADER tool-headers
	USES benchmark kit gmock gtest velmora-platform kit-game)
target_include_directories(benches PRIVATE tests benches)

# libFuzzer programs for the pages and pictures of strangers. They are built only when asked for, with the preset
# "check", and compile what they test anew, so that the fuzzer sees which branches an input takes.
file(GLOB_RECURSE fuzzedSources CONFIGURE_DEPENDS
	src/velmora/platform/html/*.cpp src/velmora/platform/popuppages/page/*.cpp)
add_library(fuzzed OBJECT EXCLUDE_FROM_ALL ${fuzzedSources})
UseHeader(fuzzed tool-headers)
target_include_directories(fuzzed PRIVATE src)
# What -fsanitize=fuzzer adds, which the precompiled header does not allow by that name.
target_compile_options(fuzzed PRIVATE -fsanitize-coverage=inline-8bit-counters,pc-table,indirect-calls,trace-cmp)
foreach(fuzzer html/PageFuzzer popuppages/PictureFuzzer)
	cmake_path(GET fuzzer FILENAME name)
	add_executable(${name} EXCLUDE_FROM_ALL tests/velmora/platform/${fuzzer}.cpp)
	UseHeader(${name} tool-headers)
	target_include_directories(${name} PRIVATE tests)
	target_link_options(${name} PRIVATE -fsanitize=fuzzer)
	target_link_libraries(${name} PRIVATE fuzzed kit velmora-core velmora-persistency velmora-engine gif)
endforeach()
