# What the game shows and plays by: built by the tool of that name when its sources change, once for all build folders.
# Programs find it in the folder "content" beside themselves.
# The tool does without the game's layers, so that both are built side by side.
set_target_properties(content PROPERTIES OUTPUT_NAME build-content)

# Pictures and sounds that any checkout of this user has built are taken from here.
set(contentCache $ENV{HOME}/.cache/critters-content)
if(DEFINED ENV{XDG_CACHE_HOME})
	set(contentCache $ENV{XDG_CACHE_HOME}/critters-content)
endif()

add_custom_target(game-content
	COMMAND content . build/content ${contentCache}
	COMMAND ${CMAKE_COMMAND} -E create_symlink ${CMAKE_SOURCE_DIR}/build/content ${CMAKE_BINARY_DIR}/content
	WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
	DEPENDS content
	COMMENT "Building the content"
	VERBATIM)
foreach(program play benches preview)
	add_dependencies(${program} game-content)
endforeach()

# The sample popups, in build/samples. Their drawings show some of the game's.
file(GLOB sampleSources CONFIGURE_DEPENDS
	tools/samples/*.html tools/samples/*.svg content/critters/*.svg content/items/*.svg content/look/*.svg)
add_custom_command(OUTPUT samples.stamp
	COMMAND flock tools/samples $<TARGET_FILE:samples> tools/samples build/samples
	COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/samples.stamp
	WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
	DEPENDS samples ${sampleSources}
	COMMENT "Building the sample popups"
	VERBATIM)
add_custom_target(sample-popups DEPENDS samples.stamp)
foreach(program services preview tests tests-velmora tests-velmora-platform
	tests-velmora-platform-popups)
	add_dependencies(${program} sample-popups)
endforeach()
