#include "game/events/EventChannels.h"

#include "game/events/GameRestartEvent.h"
#include "game/events/PopupEvents.h"
#include "game/events/QuestEvents.h"
#include "game/events/SoundEvents.h"
#include "game/events/ViewControllerLeakCheckEvent.h"
#include "velmora/base/events/BoundHandlers.h"
#include "velmora/base/events/Disposables.h"

#include <gtest/gtest.h>

namespace {

class MapPopup {};
class SmallMapPopup : public MapPopup {};

class BrokenListener : public Owned {
public:
	void Fail() { throw std::runtime_error("broken"); }
};

} // namespace

TEST(PopupEvents, OnlyTheExactClassCounts) {
	const int handlers = BoundHandlerCount();
	std::string calls;
	Disposables tokens;
	tokens.Add(PopupOpenedEvent::BindTo<MapPopup>([&](const std::shared_ptr<IPopup>&) { calls += "map "; }));
	tokens.Add(PopupClosedEvent::BindTo<MapPopup>([&] { calls += "closed "; }));
	tokens.Add(PopupOpenedEvent::Bind([&] { calls += "any "; }));
	PopupOpenedEvent::Trigger(nullptr, typeid(MapPopup));
	PopupOpenedEvent::Trigger(nullptr, typeid(SmallMapPopup));
	PopupClosedEvent::Trigger(typeid(SmallMapPopup));
	PopupClosedEvent::Trigger(typeid(MapPopup));
	EXPECT_EQ(calls, "any map any closed ");
	tokens.Dispose();
	EXPECT_EQ(BoundHandlerCount(), handlers);
}

TEST(EventChannels, AResetLeavesNoListenerAndNewOnesAreCalled) {
	const int handlers = BoundHandlerCount();
	int calls = 0;
	const Token restart = GameRestartEvent::Bind([&] { ++calls; });
	const Token popup = PopupClosedEvent::BindTo<MapPopup>([&] { ++calls; });
	const Token quest = QuestEvents::onEnemyDefeated.Bind([&] { ++calls; });
	EventChannels::Reset(false);
	EXPECT_EQ(BoundHandlerCount(), handlers);
	GameRestartEvent::Trigger(RestartReason::Debugging);
	PopupClosedEvent::Trigger(typeid(MapPopup));
	QuestEvents::TriggerEnemyDefeated();
	EXPECT_EQ(calls, 0);
	popup->Dispose();

	const Token next = GameRestartEvent::Bind([&] { ++calls; });
	GameRestartEvent::Trigger(RestartReason::Debugging);
	EXPECT_EQ(calls, 1);
	next->Dispose();
}

TEST(EventChannels, LeaksAreNotLookedForWhenTheAppQuits) {
	for (const bool quitting : {true, false}) {
		int checks = 0;
		const Token token = ViewControllerLeakCheckEvent::Bind([&] { ++checks; });
		EventChannels::Reset(quitting);
		EXPECT_EQ(checks, quitting ? 0 : 1);
	}
}

TEST(AudioSettingsChangedEvent, AHandlerThatFailsStaysUnbound) {
	const int handlers = BoundHandlerCount();
	const auto listener = Make<BrokenListener>();
	EXPECT_THROW(AudioSettingsChangedEvent::BindAndInvoke(listener.get(), &BrokenListener::Fail), std::runtime_error);
	EXPECT_EQ(BoundHandlerCount(), handlers);
}
