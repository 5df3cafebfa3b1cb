# What the game shows and plays by: built by the tool of that name when its sources change, once for all build folders.
# Programs find it in the folder "content" beside themselves.
# The tool does without the game's layers, so that both are built side by side.
set_target_properties(content PROPERTIES OUTPUT_NAME build-content LINK_LIBRARIES tools)
set(contentFolder ${CMAKE_SOURCE_DIR}/build/content)
add_custom_target(game-content
	COMMAND content ${CMAKE_SOURCE_DIR} ${contentFolder}
	COMMAND ${CMAKE_COMMAND} -E create_symlink ${contentFolder} ${CMAKE_BINARY_DIR}/content
	DEPENDS content
	COMMENT "Building the content"
	VERBATIM)
foreach(program play tests benches preview)
	if(TARGET ${program})
		add_dependencies(${program} game-content)
	endif()
endforeach()
