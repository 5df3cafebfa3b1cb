#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Ref.h"
#include "velmora/engine/tasks/Task.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace velmora {
class Button;
class IPlayerProfile;
class TextInput;
class Toggle;
} // namespace velmora

namespace critters {

class ProdPlatInitializer;

// A tool for developers that loads the top of a progression leaderboard, either the global one or that of a week. It
// uses its own platform SDK and does not need the game. The template LeaderboardViewer is a complete screen for it.
class LeaderboardFetcher : public Component {
public:
	struct LeaderboardEntry {
		std::string playerId;
		std::int64_t score = 0;
		std::int32_t rank = 0;
		std::shared_ptr<IPlayerProfile> profile; // null if the player has not published a profile
	};

	Ref<TextInput> dayInput;
	Ref<TextInput> monthInput;
	Ref<TextInput> yearInput;
	Ref<Toggle> globalToggle;
	Ref<Button> loadButton;
	Ref<ProdPlatInitializer> plat;

	const std::vector<LeaderboardEntry>& leaderboardEntries() const { return entries; }
	IEventBinder<>& onLeaderboardUpdated() { return updated; }
	std::string serverLeaderboardId() const { return BoardId(serverId); }
	std::string globalLeaderboardId() const { return BoardId("Global"); }
	static std::string PickServerId(DateTime cohortDate);

	// Fails if the date is invalid or the leaderboard cannot be read. The previous entries are kept then.
	Task<> OnLoadButtonClicked();

	void List(Members& m) override;
	void OnStarted() override;

private:
	std::string BoardId(const std::string& variant) const;

	std::string serverId;
	std::vector<LeaderboardEntry> entries;
	BindableEvent<> updated;
};

} // namespace critters
