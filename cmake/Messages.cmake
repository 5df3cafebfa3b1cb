# Protocol-buffers messages: all .proto files below src/velmora/platform/messages, where their imports begin as well.
# The header of catalog/item.proto is "catalog/item.pb.h".
set(protoFolder ${PROJECT_SOURCE_DIR}/src/velmora/platform/messages)
set(messageFolder ${PROJECT_BINARY_DIR}/messages)
file(MAKE_DIRECTORY ${messageFolder})
file(GLOB_RECURSE protos CONFIGURE_DEPENDS ${protoFolder}/*.proto)
string(REPLACE ${protoFolder} ${messageFolder} messageSources "${protos}")
string(REPLACE ".proto" ".pb.cc" messageSources "${messageSources}")
string(REPLACE ".pb.cc" ".pb.h" messageHeaders "${messageSources}")
add_custom_command(OUTPUT ${messageSources} ${messageHeaders}
	COMMAND protoc --proto_path=${protoFolder} --cpp_out=${messageFolder} ${protos}
	DEPENDS ${protos}
	COMMENT "Generating the messages"
	VERBATIM)

add_library(velmora-messages STATIC ${messageSources})
target_include_directories(velmora-messages SYSTEM PUBLIC ${messageFolder})
target_link_libraries(velmora-messages PUBLIC protobuf)
target_compile_options(velmora-messages PRIVATE -w) # nobody reads what the tool writes
