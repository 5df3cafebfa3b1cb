#pragma once

#include "velmora/base/collections/OrderedSet.h"
#include "velmora/platform/chat/IChatMiddleware.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

// Drops messages of players whom the local player has muted. The list is stored in the preferences, separately for each
// game and player, and saved on every change.
class MutedPlayersMiddleware final : public IChatMiddleware {
public:
	MutedPlayersMiddleware(
		std::shared_ptr<IPlatformLogger> logger, const std::string& gameId, const std::string& playerId);

	void Mute(const std::string& playerId);
	void Unmute(const std::string& playerId);
	bool IsMuted(const std::string& playerId) const { return mutedPlayerIds.Contains(playerId); }
	const OrderedSet<std::string>& mutedPlayers() const { return mutedPlayerIds; }

	bool Process(ChatMessagePtr& message) override;

private:
	void Load();
	void Store() const;
	std::vector<std::string> ToList() const;

	OrderedSet<std::string> mutedPlayerIds;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::string storageKey;
};

} // namespace velmora
