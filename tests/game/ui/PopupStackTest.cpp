#include "game/events/PopupEvents.h"
#include "game/ui/ShellFixture.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/PopupScheduler.h"
#include "game/ui/popups/options/OptionsPopupViewController.h"
#include "game/ui/widgets/InputBlock.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/tasks/Waits.h"

namespace {

constexpr PopupPresentationArgs Default = PopupFactory::DefaultPresentationArgs;
constexpr Vector2 BesideThePanel{30, 1500};

// A panel that reads its name.
class Note final : public AnimatedPopupViewController<OptionsPopupView> {
public:
	NAMED(Note);
	Note(std::string name, ViewControllerContext& context)
		: AnimatedPopupViewController(context), name(std::move(name)) {}
	std::string viewAddress() const override { return name == "broken" ? "ButtonFace" : "OptionsPopupView"; }
	using AnimatedPopupViewController::SetCanClose;

	int refusals = 0;
	int dismissals = 0;

private:
	Task<> PreLoad(CancellationToken cancellation) override {
		if (name == "slow") co_await Delay(1, std::move(cancellation));
	}
	Task<> OnLoadComplete(CancellationToken) override {
		view->Setup({.text = LocalizedString("Note " + name)});
		co_return;
	}
	void OnCloseDenied() override { ++refusals; }
	void OnDismiss() override { ++dismissals; }

	const std::string name;
};

class PopupStackTest : public ShellFixture {
protected:
	std::shared_ptr<Note> Push(std::string name, const PopupPresentationArgs& args = Default) {
		return popups().Push<Note>(args, name);
	}
	std::shared_ptr<Note> Enqueue(std::string name) { return popups().PushOrEnqueue<Note>(true, Default, name); }

	// The names of the notes on the screen, once it has come to rest.
	std::string Shown() {
		player.Wait(1);
		std::string names;
		for (const char name : std::string("ABCD")) {
			if (player.SeesText(std::string("Note ") + name)) names += name;
		}
		return names;
	}
};

} // namespace

TEST_F(PopupStackTest, HiddenPopupsComeBackAsTheyWereAndThenTheQueueHasItsTurn) {
	Enqueue("A");
	Enqueue("D");
	EXPECT_EQ(Shown(), "A");
	Push("B");
	Push("C", PopupFactory::DetailPresentation);
	const auto hiding = Push("D");
	EXPECT_EQ(Shown(), "D");
	hiding->Dismiss();
	EXPECT_EQ(Shown(), "BC");
	player.TapAt(BesideThePanel);
	EXPECT_EQ(Shown(), "B");
	for (const char* next : {"A", "D", ""}) {
		player.Back();
		EXPECT_EQ(Shown(), next);
	}
	EXPECT_FALSE(player.Sees("PopupContainerView"));
}

TEST_F(PopupStackTest, CloseAllSparesTheQueueButNotWhatWasClosedInIt) {
	Push("A");
	const auto withdrawn = Enqueue("B");
	Enqueue("C");
	withdrawn->Close();
	const auto last = Push("D", Default.With(PopupShowBehavior::CloseAll));
	EXPECT_EQ(Shown(), "D");
	EXPECT_TRUE(withdrawn->disposed());
	last->Dismiss();
	EXPECT_EQ(Shown(), "C");
}

TEST_F(PopupStackTest, EveryWayOutRaisesEachEventOnceAndDisposes) {
	using WayOut = void (*)(Note&);
	for (const WayOut leave : {+[](Note& note) { note.Close(), note.Close(); }, +[](Note& note) { note.Dismiss(); },
			 +[](Note& note) { note.Dispose(); }}) {
		for (const int frames : {0, 3, 30}) { // loading, opening, open
			SCOPED_TRACE(frames);
			std::string events;
			const auto note = Push("A");
			note->onCloseTriggered().Bind([&] { events += "close "; });
			note->onDismissComplete().Bind([&] { events += "dismiss "; });
			const Token closed = PopupClosedEvent::BindTo<Note>([&] { events += "closed"; });
			player.Step(frames);
			leave(*note);
			EXPECT_EQ(Shown(), "");
			EXPECT_EQ(events, "close dismiss closed");
			EXPECT_TRUE(note->disposed() && note->dismissals == 1 && !stack().hasActivePopups());
			EXPECT_EQ(note->isOpen(), frames == 30);
			closed->Dispose();
		}
	}
}

TEST_F(PopupStackTest, TheBackKeyAndTapsBesideRespectPopupStackAndInputGate) {
	const auto note = Push("A");
	player.Back(); // it is still opening
	player.TapAt(BesideThePanel);
	EXPECT_EQ(Shown(), "A");
	note->SetCanClose(false);
	player.Back();
	player.TapAt(BesideThePanel);
	EXPECT_EQ(note->refusals, 2);
	note->SetCanClose(true);
	stack().SetEscapeDisabled(true);
	player.Back();
	stack().SetEscapeDisabled(false);
	{
		const InputBlock block("test");
		Input::Current().PressKey(Key::Escape);
		player.Step();
		Input::Current().ReleaseKey(Key::Escape);
	}
	EXPECT_EQ(Shown(), "A");

	// One that is still loading cannot be asked.
	const auto slow = Push("slow");
	slow->SetCanClose(false);
	player.Back();
	EXPECT_EQ(slow->refusals, 0);
	slow->Dismiss();

	// A popup that forbids the key does so from its first frame.
	Push("B", {.showBehavior = PopupShowBehavior::HideAll});
	player.Back();
	EXPECT_EQ(Shown(), "B");
}

TEST_F(PopupStackTest, APopupThatCannotBeLoadedMakesWayForTheNext) {
	player.ExpectError("is missing on the loaded object");
	const auto broken = Push("broken");
	Enqueue("A");
	EXPECT_EQ(Shown(), "A");
	EXPECT_TRUE(broken->disposed());
	EXPECT_EQ(player.Count("PopupContainerView"), 1);
	EXPECT_THROW(Push("B", {}), ArgumentException);
	player.Back();
	EXPECT_EQ(Shown(), "");
}

TEST_F(PopupStackTest, TheBattleIsNotDrawnWhileAnyPopupCoversIt) {
	const auto first = Push("A", PopupFactory::MenuPresentation);
	const auto second = Push("B", PopupFactory::MenuPresentation);
	Shown();
	second->Dismiss();
	EXPECT_FALSE(Camera::Main()->enabled());
	const auto hiding = Push("C");
	EXPECT_EQ(Shown(), "C");
	EXPECT_TRUE(Camera::Main()->enabled()) << "the battle is what shows behind the panel";
	hiding->Dismiss();
	EXPECT_FALSE(Camera::Main()->enabled());
	first->Dismiss();
	EXPECT_TRUE(Camera::Main()->enabled());

	const Token opened = PopupOpenedEvent::BindTo<Note>([](const std::shared_ptr<IPopup>& popup) { popup->Dismiss(); });
	Push("C", PopupFactory::MenuPresentation);
	EXPECT_EQ(Shown(), "");
	EXPECT_TRUE(Camera::Main()->enabled());
	opened->Dispose();
}

TEST_F(PopupStackTest, ASequenceMakesEachPopupWhenTheOneBeforeHasGone) {
	PopupScheduler::Sequence({[&] { return Push("A"); }, [] { return nullptr; }, [&] { return Push("B"); }});
	for (const char* next : {"A", "B"}) {
		EXPECT_EQ(Shown(), next);
		player.Back();
	}
	EXPECT_EQ(Shown(), "");
}

TEST_F(PopupStackTest, ARestartDisposesPopupsWithoutSettingOffTheirDismissal) {
	const auto notes = {Push("A"), Enqueue("B")};
	Shown();
	player.Restart();
	for (const auto& note : notes) EXPECT_TRUE(note->disposed() && note->dismissals == 0);
}

TEST_F(PopupStackTest, AQuestionTakesOneValidAnswer) {
	bool canPay = false;
	std::string calls;
	popups().CreateOptionsPopup({.optionButtons = {{.onAccept = [&] { calls += "no "; }},
									 {.validation = [&] { return canPay; },
										 .onAccept = [&] { calls += "yes "; },
										 .onValidationFail = [&] { calls += "poor "; },
										 .closePopupOnAccept = false}},
									.closeCallback = [&] { calls += "closed"; }},
		Default);
	Shown();
	player.Tap("Option1");
	canPay = true;
	for (const char* button : {"Option1", "Option1", "Option0", "OptionsPopupView/Close"}) player.Tap(button);
	Shown();
	EXPECT_EQ(calls, "poor yes ");
	player.Back();
	Shown();
	EXPECT_EQ(calls, "poor yes closed");
}

TEST_F(PopupStackTest, ARememberedAnswerRunsWithoutThePopupWhileItIsValid) {
	bool canPay = true;
	int sales = 0;
	OptionsSelectionSetup setup{
		.optionButtons = {{},
			{.validation = [&] { return canPay; }, .onAccept = [&] { ++sales; }, .canRememeber = true}},
		.actionRemembranceKey = "remembered-answer-test"};
	popups().CreateOptionsPopup(setup, Default);
	Shown();
	player.Tap("Remember/Switch");
	player.Tap("Option1");
	player.WaitUntilGone<OptionsPopupView>();

	setup.attachment = &player.Show("EquipmentCardFace");
	EXPECT_EQ(popups().CreateOptionsPopup(setup, Default), nullptr);
	EXPECT_EQ(sales, 2);
	EXPECT_FALSE(setup.attachment);

	canPay = false;
	EXPECT_NE(popups().CreateOptionsPopup(setup, Default), nullptr);
	setup.optionButtons.pop_back();
	EXPECT_NE(popups().CreateOptionsPopup(setup, Default), nullptr);
	EXPECT_EQ(sales, 2);
}
