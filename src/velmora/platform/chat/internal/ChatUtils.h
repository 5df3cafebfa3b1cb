#pragma once

#include <string>

// A room is the broker's topic "chat/<game id>/room/<room id>". A room id may itself contain "/".
namespace velmora::ChatUtils {

std::string GetTopicFromRoomId(const std::string& gameId, const std::string& roomId);
// Returns a topic of any other form unchanged.
std::string GetRoomIdFromTopic(const std::string& topic);

} // namespace velmora::ChatUtils
