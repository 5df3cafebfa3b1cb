/*
 * Checks how presses, moves and releases reach the elements on a canvas: taps, drags, masks,
 * drawing orders, buttons, and the gate that stops processing for named reasons. The tests feed an
 * Input of their own and then step the engine, and the event system delivers what has gathered
 * since the last step. Listeners write each call into a text, which shows the order of the calls
 * as well as missing ones. A few tests ask the Input directly, without any element.
 */
#include "kit/Replaced.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Mask.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/ScrollView.h"
#include "velmora/engine/ui/Touchable.h"

#include <SDL2/SDL_events.h>
#include <gtest/gtest.h>

namespace {

// Writes down what it is told.
class Listener : public Component, public IPointerHandler {
public:
	std::string heard;

	void OnPointerDown(const Pointer&) override { heard += "down "; }
	void OnPointerExit(const Pointer&) override { heard += "exit "; }
	void OnPointerUp(const Pointer&) override { heard += "up "; }
	void OnPointerClick(const Pointer&) override { heard += "click "; }
	// Hands over the text and empties it, so an expectation sees only what came since the one
	// before.
	std::string Heard() { return std::exchange(heard, {}); }
};

class DragListener : public Component, public IDragHandler {
public:
	std::string heard;

	void OnBeginDrag(const Pointer&) override { heard += "begin "; }
	void OnDrag(const Pointer& pointer) override { heard += std::to_string(std::lround(pointer.distance())) + " "; }
	void OnEndDrag(const Pointer&) override { heard += "end "; }
};

class PointerTest : public testing::Test {
protected:
	PointerTest() {
		canvas.Add<Canvas>();
		events = &Object::Make("Events").Add<CustomEventSystem>();
	}

	// An area that takes touches, its lower left corner on this place of the screen.
	static Object& Add(const char* name, Object& parent, Vector2 corner, Vector2 size) {
		Object& object = Object::Make(name, &parent);
		auto& rectangle = object.Add<Rectangle>();
		// The world position places the pivot, so with the pivot in the lower left the given
		// corner is met whatever the size.
		rectangle.SetPivot({0, 0});
		rectangle.SetSize(size);
		object.transform().SetWorldPosition(corner);
		object.Add<Touchable>();
		return object;
	}
	void Step() { engine.Step(1.0 / 60); }
	void Press(Vector2 point) {
		input->Press(point);
		Step();
	}
	void Move(Vector2 point) {
		input->Move(point);
		Step();
	}
	void Release() {
		input->Release();
		Step();
	}
	void Tap(Vector2 point) {
		Press(point);
		Release();
	}

	// The order of these members counts: the input is made first and handed to the next member,
	// and only then do the engine and the canvas object come up.
	std::shared_ptr<Input> input = Make<Input>();
	Replaced<Input> replaced{input};
	Engine engine;
	Object& canvas = Object::Make("Canvas");
	CustomEventSystem* events;
};

TEST_F(PointerTest, TheNearestHandlerOfTheTopmostElementIsTold) {
	auto& back = Add("Back", canvas, {0, 0}, {500, 500}).Add<Listener>();
	Object& card = Add("Card", canvas, {0, 0}, {300, 300});
	auto& front = card.Add<Listener>();
	// The icon takes touches but has no listener, so a tap on it goes up to the card.
	Add("Icon", card, {10, 10}, {50, 50});
	Tap({20, 20});
	EXPECT_EQ(front.Heard(), "down up click ");
	EXPECT_EQ(back.Heard(), "");
	Tap({400, 400});
	EXPECT_EQ(back.Heard(), "down up click ");

	// Let go elsewhere: the pressed one is told, and there is no click.
	Press({20, 20});
	Move({40, 40});
	Move({400, 400});
	Move({20, 20});
	Move({400, 400});
	Release();
	EXPECT_EQ(front.Heard(), "down exit exit up ");
	EXPECT_EQ(back.Heard(), "");

	// A tap that begins and ends within one frame is one; a second finger does nothing.
	input->Press({20, 20});
	input->Press({400, 400}, 1);
	input->Release();
	input->Release(1);
	Step();
	EXPECT_EQ(front.Heard(), "down up click ");
	EXPECT_EQ(back.Heard(), "");
}

TEST_F(PointerTest, ADragStartsAtTheThresholdAndTakesThePressAway) {
	Object& list = Add("List", canvas, {0, 0}, {500, 500});
	auto& drag = list.Add<DragListener>();
	auto& card = Add("Card", list, {0, 0}, {300, 300}).Add<Listener>();
	Press({100, 100});
	// A distance of 19 is still a tap; 20 in the next round begins a drag.
	Move({119, 100});
	Release();
	EXPECT_EQ(card.Heard(), "down up click ");
	EXPECT_EQ(drag.heard, "");

	Press({100, 100});
	Move({120, 100});
	// The card hears an up as the drag takes over, but no click, and the real release later tells
	// it nothing.
	EXPECT_EQ(card.Heard(), "down up ");
	Move({130, 100});
	Release();
	EXPECT_EQ(card.Heard(), "");
	EXPECT_EQ(drag.heard, "begin 20 30 end ");
}

TEST_F(PointerTest, GroupsMasksAndOrdersDecideWhoIsTouched) {
	auto& back = Add("Back", canvas, {0, 0}, {500, 500}).Add<Listener>();
	Object& panel = Object::Make("Panel", &canvas);
	auto& group = panel.Add<Group>();
	auto& front = Add("Front", panel, {0, 0}, {500, 500}).Add<Listener>();

	group.SetAlpha(0);
	group.SetInteractable(false);
	// An invisible group that is not interactable still catches touches; it is SetBlocksTouches
	// that lets them through to the back.
	Tap({20, 20});
	EXPECT_EQ(front.Heard(), "down up click ");
	group.SetBlocksTouches(false);
	Tap({20, 20});
	EXPECT_EQ(back.Heard(), "down up click ");
	group.SetBlocksTouches(true);

	panel.Add<Rectangle>().SetSize({200, 200});
	panel.Add<Mask>();
	panel.transform().SetWorldPosition({100, 100});
	// Moving the panel has carried Front along, so it is put back. The mask covers 0 to 200 both
	// ways, which makes 199 a hit and 201 a miss that goes to the back.
	front.object().transform().SetWorldPosition({0, 0});
	Tap({199, 50});
	Tap({201, 50});
	EXPECT_EQ(front.Heard(), "down up click ");
	EXPECT_EQ(back.Heard(), "down up click ");

	// A canvas with an order of its own is drawn apart: above, and not cut.
	Object& tip = Object::Make("Tip", &panel);
	// As the first child of the panel the tip would lie below Front, so it hears the tap at (20,
	// 20) only because of its order.
	tip.SetFirst();
	auto& own = tip.Add<Canvas>();
	own.SetHasOwnOrder(true);
	own.SetOrder(5);
	auto& above = Add("Text", tip, {0, 0}, {500, 500}).Add<Listener>();
	Tap({400, 400});
	Tap({20, 20});
	EXPECT_EQ(above.Heard(), "down up click down up click ");
	own.SetOrder(-5);
	Tap({400, 400});
	EXPECT_EQ(back.Heard(), "down up click ");

	// With the order of the canvas around it, it lies where it stands in the tree.
	own.SetOrder(0);
	Tap({20, 20});
	EXPECT_EQ(front.Heard(), "down up click ");
	// The mask cuts Front at this point but not the tip, even with order 0.
	Tap({400, 400});
	EXPECT_EQ(above.Heard(), "down up click ");
}

TEST_F(PointerTest, WhatIsGoneHearsNothing) {
	Object& first = Add("First", canvas, {0, 0}, {100, 100});
	auto& listener = first.Add<Listener>();
	Press({50, 50});
	first.SetActive(false);
	Release();
	EXPECT_EQ(listener.Heard(), "down ");
	first.SetActive(true);
	Press({50, 50});
	input->Release();
	// The listener goes with its object, so nothing is asked of it any more; the two steps only
	// have to get along with a release whose target is gone.
	first.Destroy();
	Step();
	Step();
}

TEST_F(PointerTest, ButtonsCallWhoListenedWhenTheClickCame) {
	Object& object = Add("Button", canvas, {0, 0}, {100, 100});
	auto& button = object.Add<Button>();
	std::string calls;
	// Changes the list of listeners while that list is being called. The second listener was there
	// when the click came and still gets its call, the one added here does not, and the destroyed
	// button misses the second tap, which leaves 12.
	button.AddListener([&] {
		calls += "1";
		button.RemoveAllListeners();
		button.AddListener([&] { calls += "3"; });
		object.Destroy();
	});
	button.AddListener([&] { calls += "2"; });
	Tap({50, 50});
	Tap({50, 50});
	EXPECT_EQ(calls, "12");
}

TEST_F(PointerTest, AButtonThatIsOffCatchesAndStaysSilent) {
	auto& group = canvas.Add<Group>();
	Object& object = Add("Button", canvas, {0, 0}, {100, 100});
	auto& button = object.Add<Button>();
	auto& heard = object.Add<Listener>();
	int clicks = 0;
	button.AddListener([&] { ++clicks; });
	button.SetInteractable(false);
	Tap({50, 50});
	// A submit obeys the same switches as a tap, while Invoke further down works even with the
	// group switched off.
	button.OnSubmit();
	button.SetInteractable(true);
	group.SetInteractable(false);
	Tap({50, 50});
	EXPECT_EQ(heard.Heard(), "down up click down up click ");
	EXPECT_EQ(clicks, 0);
	button.Invoke();
	EXPECT_EQ(clicks, 1);
	group.SetInteractable(true);
	Tap({50, 50});
	button.OnSubmit();
	EXPECT_EQ(clicks, 3);
}

TEST_F(PointerTest, NeitherEnterNorASecondTapBehindTheGateRepeatsAClick) {
	auto& button = Add("Button", canvas, {0, 0}, {100, 100}).Add<Button>();
	int clicks = 0;
	button.AddListener([&] { ++clicks; });
	Tap({50, 50});
	input->PressKey(Key::Enter);
	Step();
	EXPECT_EQ(clicks, 1);

	button.AddListener([] { CustomEventSystem::Instance()->BlockProcessing("buying"); });
	for (int tap = 0; tap < 2; ++tap) {
		input->Press({50, 50});
		input->Release();
	}
	// Both taps wait for this one step. The first click closes the gate, so the second is dropped
	// and does not come later when the gate has opened: 1 + 1 = 2.
	Step();
	CustomEventSystem::Instance()->UnblockProcessing("buying");
	Step();
	EXPECT_EQ(clicks, 2);
}

TEST_F(PointerTest, TheGateOpensWithTheLastReason) {
	auto& listener = Add("Card", canvas, {0, 0}, {100, 100}).Add<Listener>();
	events->BlockProcessing("breeding");
	events->BlockProcessing("breeding");
	events->BlockProcessing("item_upgrade");
	events->UnblockProcessing("breeding");
	input->Press({50, 50});
	// The Input notes the press although the gate is closed. The mark is gone after the next step,
	// and the press is not delivered once the gate opens.
	EXPECT_EQ(input->pressBegan(), (Vector2{50, 50}));
	Step();
	EXPECT_FALSE(input->pressBegan());
	Release();
	EXPECT_FALSE(events->isProcessing());
	events->UnblockProcessing("breeding");
	events->UnblockProcessing("item_upgrade");
	EXPECT_TRUE(events->isProcessing());
	Step();
	EXPECT_EQ(listener.Heard(), "");
	Tap({50, 50});
	EXPECT_EQ(listener.Heard(), "down up click ");
}

TEST_F(PointerTest, APressThatEndedBehindTheGateIsNoClick) {
	auto& listener = Add("Card", canvas, {0, 0}, {100, 100}).Add<Listener>();
	Press({50, 50});
	events->BlockProcessing("evolution_motion");
	Release();
	// This press falls behind the gate and is not heard. The card still gets the up that belongs
	// to its first press, but no click, though the finger is over it.
	Press({50, 50});
	EXPECT_EQ(listener.Heard(), "down ");
	events->UnblockProcessing("evolution_motion");
	Release();
	EXPECT_EQ(listener.Heard(), "up ");
}

TEST_F(PointerTest, TheNewestDispatcherWins) {
	events->BlockProcessing("equipment_menu_delay");
	// A Ref turns empty when its object goes, which the plain pointer cannot do; after the next
	// line events must not be used.
	const Ref<CustomEventSystem> old = events;
	auto& newest = Object::Make("Events").Add<CustomEventSystem>();
	EXPECT_FALSE(old);
	EXPECT_EQ(CustomEventSystem::Instance(), &newest);
	EXPECT_TRUE(newest.isProcessing());
	newest.object().Destroy();
	EXPECT_EQ(CustomEventSystem::Instance(), nullptr);
}

TEST_F(PointerTest, FingersKeepTheirOrderAndKeysTheirFrame) {
	input->Press({1, 1}, 3);
	input->Press({2, 2}, 0);
	input->Move({5, 5}, 0);
	ASSERT_EQ(input->touches().size(), 2u);
	// Touches stand in the order of their presses and not by finger number, and the pointer
	// follows the first of them.
	EXPECT_EQ(input->touches()[0].finger, 3);
	EXPECT_EQ(input->touches()[1].position, (Vector2{5, 5}));
	EXPECT_EQ(input->pointer(), (Vector2{1, 1}));
	input->PressKey(Key::S);
	EXPECT_TRUE(input->WentDown(Key::S));
	Step();
	EXPECT_FALSE(input->WentDown(Key::S));
	input->SetTyping(true);
	input->ReleaseKey(Key::S);
	EXPECT_FALSE(input->WentUp(Key::S));
}

TEST_F(PointerTest, EventsOfTheWindowCountInUnitsOfTheScreen) {
	Screen::Fit(540, 960);
	SDL_Event event{};
	event.type = SDL_MOUSEBUTTONDOWN;
	event.button.button = SDL_BUTTON_LEFT;
	event.button.x = 100;
	event.button.y = 60;
	// The mouse that the system makes of a finger does not count.
	event.button.which = SDL_TOUCH_MOUSEID;
	input->Take(event);
	EXPECT_FALSE(input->pressBegan());
	event.button.which = 0;
	input->Take(event);
	// The window is half as large as the screen of 1080 by 1920, so 100 becomes 200. The window
	// counts y from the top and the screen from below: (960 - 60) * 2 = 1800.
	EXPECT_EQ(input->pressBegan(), (Vector2{200, 1800}));
	event.type = SDL_KEYDOWN;
	event.key.keysym.scancode = SDL_SCANCODE_AC_BACK;
	// The kinds of an SDL_Event share their memory, so this field could hold a leftover of the
	// mouse event.
	event.key.repeat = 0;
	input->Take(event);
	EXPECT_TRUE(input->WentDown(Key::Escape));
	// The fit is not tied to the fixture, so the full size is set again for the tests that follow.
	Screen::Fit(1080, 1920);
}

}  // namespace
