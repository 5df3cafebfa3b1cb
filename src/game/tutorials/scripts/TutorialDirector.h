#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/rules/MenuTabType.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/Owned.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/tasks/Task.h"

#include <stdexcept>

namespace critters {

class IGameplayWriter;
class NewCharacterHandler;
class SpriteAddressableHandler;

// Thrown when something that a script waits for does not happen.
class TutorialInterrupted : public std::runtime_error {
public:
	using std::runtime_error::runtime_error;
};

// The building blocks of tutorial scripts: show a dialogue, point at a target, wait for a popup or a battle. Waits that
// block input have a timeout, after which they throw TutorialInterrupted. The director keeps track of what its script
// has locked and shown, so that everything can be reverted however the script ends.
class TutorialDirector final : public Owned, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Target = PopupFactory::ClickableGetter;

	static constexpr double Timeout = 10; // seconds

	struct Speaker {
		const char* sprite;
		const char* nameKey;
	};
	static constexpr Speaker WillowDefault{"WillowDefault", "Willow"};
	static constexpr Speaker WillowPose{"WillowPose", "Willow"};
	static constexpr Speaker Goblin{"DungeonGoblin", "Goblin"};

	struct Line {
		std::string text;
		std::string voice;
		Critter about = {}; // its name replaces the placeholder in the text
		bool enqueue = false;
		PopupShowBehavior show = PopupShowBehavior::CloseAll;
	};

	struct Hand {
		std::vector<HandFlags> flags = {HandFlags::None}; // one for each target; the last one also applies to the rest
		// Seconds to wait until a target stands still.
		double delay = 0;
		bool enqueue = false;
		PopupShowBehavior show = PopupShowBehavior::None;
	};

	TutorialDirector(const CampaignScreenParts& screen, PopupFactory& popupFactory, IGameplayWriter& gameplay)
		: screen(screen), popupFactory(popupFactory), gameplay(gameplay) {}

	// These show a popup immediately, and complete when it starts to close.
	Task<> Say(Speaker speaker, Line line);
	// Like Say, but the speaker is the critter given in the line.
	Task<> CritterSays(Line line);
	Task<> PointAt(std::vector<Target> targets, Hand hand);
	Task<> PointAt(Target target) { return PointAt({std::move(target)}, {}); }
	// Waits until no other popup is shown.
	Task<> PointLater(Target target, HandFlags flags = HandFlags::None);
	Task<> PointAtTab(MenuTabType tab, HandFlags flags = HandFlags::FlipBoth) { return PointLater(Tab(tab), flags); }
	// For a hand that the script removes by itself.
	PopupFactory::Popup ShowHand(std::vector<Target> targets, const Hand& hand);

	Target Tab(MenuTabType tab) const;
	Target BossButton() const;
	Target CaptureButton() const;
	Target PartyButton() const;

	// These three block input under the given name.
	Task<> Pause(std::string blocker, double seconds);
	Task<> BlockUntil(std::string blocker, std::function<bool()> condition);
	// Waits for the popup that the last tap opens.
	template<class Popup>
	Task<std::shared_ptr<Popup>> UntilOpened(std::string blocker) {
		std::shared_ptr<Popup> popup;
		co_await BlockUntil(std::move(blocker), [&] {
			if (!popup) popup = std::dynamic_pointer_cast<Popup>(topPopup());
			return popup && popup->isOpen();
		});
		co_return popup;
	}

	// Waits without a timeout, while the player can use the game.
	Task<> Until(std::function<bool()> condition);
	Task<> UntilDismissed(PopupFactory::Popup popup);
	// Waits until no other popup covers this one.
	Task<> UntilUncovered(PopupFactory::Popup popup);
	// Blocks input for the moment in which one popup may open the next.
	Task<> UntilNoPopupIsShown();
	// BattleType::None stands for the end of a battle.
	Task<> UntilBattleStarts(std::function<bool(BattleType)> matches);
	// For an effect that the last tap must have. Throws TutorialInterrupted after a timeout.
	Task<> Expect(std::string what, std::function<bool()> condition);

	// Both apply until ReleaseHolds is called.
	void DisableEscape();
	void KeepWalking();
	void ReleaseHolds();

	CancellationToken token() const { return disposeTokenSource.token(); }
	// Also cancels all waits and closes the popups of the script.
	void Dispose() override;

private:
	Task<> Speak(std::shared_ptr<IAsyncSpriteProvider> portrait, std::string nameKey, Line line, bool isCritter);
	std::shared_ptr<SpriteAddressableHandler> PortraitOf(const Speaker& speaker);
	PopupFactory::Popup topPopup() const;

	const CampaignScreenParts screen;
	PopupFactory& popupFactory;
	IGameplayWriter& gameplay;
	CancellationSource disposeTokenSource;
	// Kept after the completion of the tutorial, since its last dialogue may still be open.
	OrderedMap<std::string, std::shared_ptr<SpriteAddressableHandler>> portraits;
	std::vector<std::weak_ptr<IPopup>> popups;
	bool holdsEscape = false;
	bool holdsWalking = false;
};

} // namespace critters
