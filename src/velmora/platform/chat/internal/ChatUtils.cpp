/*
 * Converts between room ids and the broker's topics.
 */
#include "velmora/platform/chat/internal/ChatUtils.h"

namespace velmora::ChatUtils {

std::string GetTopicFromRoomId(const std::string& gameId, const std::string& roomId) {
	return "chat/" + gameId + "/room/" + roomId;
}

std::string GetRoomIdFromTopic(const std::string& topic) {
	constexpr std::size_t FirstOfRoomId = 3;
	const std::vector<std::string> levels = Split(topic, "/");
	// "chat/g/room/a/b" has five levels and gives "a/b", while "chat/g/room" has only three and is
	// returned whole. The game id is not compared.
	if (levels.size() <= FirstOfRoomId || levels[0] != "chat" || levels[2] != "room") return topic;
	return Join(std::vector(levels.begin() + FirstOfRoomId, levels.end()), "/");
}

} // namespace velmora::ChatUtils
