/*
 * Holds the muted players' ids in memory and mirrors them in the preferences as a JSON list. The
 * constructor loads the list once; after that, filtering reads only the set in memory, and each
 * change writes the whole list back. Storage exceptions are logged and not passed on, so a mute
 * still applies in memory when saving fails.
 */
#include "velmora/platform/chat/internal/MutedPlayersMiddleware.h"

#include "velmora/engine/device/Preferences.h"

namespace velmora {

MutedPlayersMiddleware::MutedPlayersMiddleware(
	std::shared_ptr<IPlatformLogger> logger, const std::string& gameId, const std::string& playerId)
	: logger(std::move(logger)), storageKey("chat_muted_players_" + gameId + "_" + playerId) {
	Load();
}

void MutedPlayersMiddleware::Mute(const std::string& playerId) {
	// Muting a player again neither logs nor saves.
	if (!mutedPlayerIds.Add(playerId)) return;
	logger->LogInfo("Player " + playerId + " has been muted");
	Store();
}

void MutedPlayersMiddleware::Unmute(const std::string& playerId) {
	// `playerId` may refer to the entry in the set, so it must not be used after the removal.
	if (!IsMuted(playerId)) return;
	logger->LogInfo("Player " + playerId + " has been unmuted");
	mutedPlayerIds.Remove(playerId);
	Store();
}

// Needs a non-null message, which ChatPipeline ensures by its own check. It leaves the pointer
// unchanged.
bool MutedPlayersMiddleware::Process(ChatMessagePtr& message) {
	const std::string& sender = message->playerId();
	logger->LogDebug("Processing message from player '" + sender + "' - Muted players: [" + Join(ToList(), ", ") + "]");
	if (IsMuted(sender)) {
		logger->LogInfo("Message from muted player '" + sender + "' was filtered out");
		return false;
	}
	logger->LogDebug("Message from player '" + sender + "' passed mute filter");
	return true;
}

void MutedPlayersMiddleware::Load() {
	try {
		// The default is an empty list, so a first start parses normally instead of logging a
		// warning.
		const std::string text = Preferences::Current().GetText(storageKey, "[]");
		const auto stored = FromJson<std::optional<std::vector<std::string>>>(text);
		// Stored text without a list, such as a JSON null, leaves the set empty.
		if (!stored) return;
		for (const std::string& playerId : *stored) mutedPlayerIds.Add(playerId);
		logger->LogDebug("Loaded {0} muted players from storage", {}, {mutedPlayerIds.size()});
	} catch (const std::exception& failure) {
		logger->LogWarning(Format("Failed to load muted players: {0}", failure.what()));
	}
}

void MutedPlayersMiddleware::Store() const {
	try {
		Preferences::Current().SetText(storageKey, ToJson(ToList()));
		Preferences::Current().Save();
	} catch (const std::exception& failure) {
		logger->LogError(Format("Failed to save muted players: {0}", failure.what()));
	}
}

// Keeps the set's order, for both the stored list and the log.
std::vector<std::string> MutedPlayersMiddleware::ToList() const {
	std::vector<std::string> list;
	for (const std::string& playerId : mutedPlayerIds) list.push_back(playerId);
	return list;
}

} // namespace velmora
