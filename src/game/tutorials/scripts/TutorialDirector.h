#pragma once

#include "base/Owned.h"
#include "base/collections/OrderedMap.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/rules/MenuTabType.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupFactory.h"

#include "engine/tasks/Task.h"
#include "game/campaign/gameplay/IGameplayReader.h"

#include <stdexcept>

class IGameplayWriter;
class NewCharacterHandler;
class SpriteAddressableHandler;

// What a script waited for has not come.
class TutorialInterrupted : public std::runtime_error {
public:
	using std::runtime_error::runtime_error;
};

// The steps that tutorial scripts are made of: somebody speaks, a hand points, the script waits for a popup or a
// battle. Every wait that blocks input has a time limit and then throws TutorialInterrupted. The director remembers
// what its script holds and shows, so that nothing stays behind however the script ends.
class TutorialDirector final : public Owned, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Target = PopupFactory::ClickableGetter;

	static constexpr double Patience = 10; // seconds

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
		Critter about = {}; // its name fills the text's gap
		bool enqueue = false;
		PopupShowBehavior show = PopupShowBehavior::CloseAll;
	};

	struct Hand {
		std::vector<HandFlags> flags = {HandFlags::None}; // by target; the last serves the rest
		// Seconds for each target to settle.
		double delay = 0;
		bool enqueue = false;
		PopupShowBehavior show = PopupShowBehavior::None;
	};

	TutorialDirector(const CampaignScreenParts& screen, PopupFactory& popupFactory, IGameplayWriter& gameplay)
		: screen(screen), popupFactory(popupFactory), gameplay(gameplay) {}

	// These make their popup inside the call, and end when it starts to close.
	Task<> Say(Speaker speaker, Line line);
	// The critter that the line is about speaks.
	Task<> CritterSays(Line line);
	Task<> PointAt(std::vector<Target> targets, Hand hand);
	Task<> PointAt(Target target) { return PointAt({std::move(target)}, {}); }
	// When no other popup is shown.
	Task<> PointLater(Target target, HandFlags flags = HandFlags::None);
	Task<> PointAtTab(MenuTabType tab, HandFlags flags = HandFlags::FlipBoth) { return PointLater(Tab(tab), flags); }
	// For a hand that the script takes away itself.
	PopupFactory::Popup ShowHand(std::vector<Target> targets, const Hand& hand);

	Target Tab(MenuTabType tab) const;
	Target BossButton() const;
	Target CaptureButton() const;
	Target PartyButton() const;

	// These three block input under the given name.
	Task<> Pause(std::string blocker, double seconds);
	Task<> BlockUntil(std::string blocker, std::function<bool()> condition);
	// For the popup that the last tap has opened.
	template<class Popup>
	Task<std::shared_ptr<Popup>> UntilOpened(std::string blocker) {
		std::shared_ptr<Popup> popup;
		co_await BlockUntil(std::move(blocker), [&] {
			if (!popup) popup = std::dynamic_pointer_cast<Popup>(topPopup());
			return popup && popup->isOpen();
		});
		co_return popup;
	}

	// For as long as the player likes.
	Task<> Until(std::function<bool()> condition);
	Task<> UntilDismissed(PopupFactory::Popup popup);
	// Until no other popup lies over it.
	Task<> UntilUncovered(PopupFactory::Popup popup);
	// Blocks input for the moment in which one popup may open the next.
	Task<> UntilNoPopupIsShown();
	// The type is None for the end of a battle.
	Task<> UntilBattleStarts(std::function<bool(BattleType)> matches);
	// For what a tap should have brought about.
	Task<> Expect(std::string what, std::function<bool()> condition);

	// Both last until ReleaseHolds.
	void DisableEscape();
	void KeepWalking();
	void ReleaseHolds();

	CancellationToken token() const { return disposeTokenSource.token(); }
	// Also ends the waits and takes the script's popups away.
	void Dispose() override;

private:
	Task<> Speak(std::shared_ptr<IAsyncSpriteProvider> portrait, std::string nameKey, Line line, bool isCritter);
	std::shared_ptr<SpriteAddressableHandler> PortraitOf(const Speaker& speaker);
	PopupFactory::Popup topPopup() const;

	const CampaignScreenParts screen;
	PopupFactory& popupFactory;
	IGameplayWriter& gameplay;
	CancellationSource disposeTokenSource;
	// They outlive the tutorial's completion, as its last dialogue may.
	OrderedMap<std::string, std::shared_ptr<SpriteAddressableHandler>> portraits;
	std::vector<std::weak_ptr<IPopup>> popups;
	bool holdsEscape = false;
	bool holdsWalking = false;
};
