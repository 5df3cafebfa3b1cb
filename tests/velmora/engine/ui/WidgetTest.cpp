#include "kit/Replaced.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/PictureComponents.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/Dropdown.h"
#include "velmora/engine/ui/EventSystem.h"
#include "velmora/engine/ui/InterfaceComponents.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/ScreenKeyboard.h"
#include "velmora/engine/ui/Slider.h"

#include <gtest/gtest.h>

namespace {

class Counter : public Component, public IClickListener {
public:
	int clicks = 0;
	void OnButtonClicked(Button&) override { ++clicks; }
};

class WidgetTest : public testing::Test {
protected:
	WidgetTest() {
		RegisterInterfaceComponents();
		RegisterPictureComponents();
		canvas.Add<Canvas>();
		Object::Make("Events").Add<EventSystem>();
	}
	Object& Make(std::string_view xml) { return Template::Read(xml, "Test.xml", nullptr)->Instantiate(&canvas); }
	// On the middle of an object.
	void Tap(Object& object) {
		engine.Step(0);
		input->Press(object.transform().rectangle()->screenArea().middle());
		input->Release();
		engine.Step(0);
	}

	std::shared_ptr<Input> input = velmora::Make<Input>();
	Replaced<Input> replaced{input};
	Engine engine;
	Object& canvas = Object::Make("Canvas");
};

TEST_F(WidgetTest, ATogglesMarkFollowsItsValue) {
	Object& object = Make(
		R"(<Object name="Box"><Rectangle size="50"/><Touchable/><Toggle mark="Mark"/><Object name="Mark"/></Object>)");
	auto& toggle = *object.Find<Toggle>();
	Object& mark = *object.FindNamed("Mark");
	std::string told;
	toggle.changed().Bind([&](const bool& on) { told += on ? "on " : "off "; });
	EXPECT_FALSE(mark.isActive());
	Tap(object);
	EXPECT_TRUE(mark.isActive());
	toggle.SetOn(true);
	toggle.SetOnSilently(false);
	toggle.SetOn(true);
	EXPECT_EQ(told, "on on ");
}

TEST_F(WidgetTest, TheTemplatesListenersOfAButtonStayAlsoInCopies) {
	ComponentTypes::Add<Counter>("Counter");
	Object& object = Make(R"(<Object name="Go"><Rectangle size="50"/><Counter/><Button listeners="Go"/></Object>)");
	auto& button = *object.Find<Button>();
	int clicks = 0;
	button.AddListener([&] { ++clicks; });
	Object& copy = object.Copy();
	copy.Find<Button>()->Invoke();
	EXPECT_EQ(copy.Find<Counter>()->clicks, 1);
	button.RemoveAllListeners();
	button.Invoke();
	EXPECT_EQ(object.Find<Counter>()->clicks, 1);
	EXPECT_EQ(clicks, 0);
}

TEST_F(WidgetTest, ASliderFillsItsImage) {
	Object& object = Make(R"(<Object name="Bar"><Rectangle size="50"/><Image fill="Horizontal"/>
		<Slider minimum="10" maximum="20" value="15" fill="Bar" handle="Knob"/>
		<Object name="Knob"><Rectangle anchors="0 0.5" size="10"/></Object></Object>)");
	auto& slider = *object.Find<Slider>();
	EXPECT_EQ(slider.fill->fillAmount(), 0.5f);
	EXPECT_EQ(slider.handle->anchorMax(), Vector2(0.5f, 0.5f));
	slider.SetValue(100);
	EXPECT_EQ(slider.value(), 20);
	EXPECT_EQ(slider.fill->fillAmount(), 1);
}

TEST_F(WidgetTest, ADropdownIsOpenBeforeItsListenersHear) {
	Object& object = Make(R"(
		<Object name="Difficulty">
			<Rectangle size="200 50"/> <Touchable/>
			<Dropdown options="Easy, Normal, Hard" caption="Caption" list="List" item="Item"/>
			<Object name="Caption"> <Rectangle size="200 50"/> <Label/> </Object>
			<Object name="List" position="0 -100">
				<Rectangle size="200 150"/> <Column/>
				<Object name="Item"> <Rectangle size="200 50"/> <Touchable/> <Toggle/>
					<Object name="Text"> <Rectangle size="200 50"/> <Label/> </Object>
				</Object>
			</Object>
		</Object>)");
	auto& dropdown = *object.Find<Dropdown>();
	std::vector<int> chosen;
	dropdown.changed().Bind([&](const int& position) { chosen.push_back(position); });
	dropdown.pressed().Bind([&] { dropdown.items().at(2)->SetInteractable(false); });
	EXPECT_EQ(object.FindNamed("Caption")->Find<Label>()->text(), "Easy");

	Tap(object);
	ASSERT_EQ(dropdown.items().size(), 3u);
	Tap(dropdown.items()[2]->object());
	EXPECT_TRUE(dropdown.isOpen());
	Object& copy = object.Copy();
	copy.Find<Dropdown>()->Open();
	EXPECT_EQ(copy.FindAllInChildren<Toggle>().size(), 3u);
	copy.Destroy();
	Tap(dropdown.items()[1]->object());
	EXPECT_FALSE(dropdown.isOpen());
	EXPECT_EQ(object.FindNamed("Caption")->Find<Label>()->text(), "Normal");

	// The same once more is no choice, and a press elsewhere closes the list.
	Tap(object);
	Tap(dropdown.items()[1]->object());
	Tap(object);
	input->Press({1, 1});
	input->Release();
	engine.Step(0);
	EXPECT_FALSE(dropdown.isOpen());
	EXPECT_EQ(chosen, (std::vector<int>{1}));
	EXPECT_EQ(dropdown.value(), 1);
}

TEST_F(WidgetTest, TypingGoesToTheTextThatWasPressed) {
	Object& object = Make(R"(<Object name="Name"><Rectangle size="300 50"/><Touchable/><Label/>
		<TextInput text="Zoé" label="Name"/></Object>)");
	auto& text = *object.Find<TextInput>();
	std::vector<TextInput::End> ends;
	text.ended().Bind([&](const TextInput::End& end) { ends.push_back(end); });
	input->Type("x");
	engine.Step(0);
	Tap(object);
	input->PressKey(Key::Backspace);
	input->Type("ë");
	input->PressKey(Key::Home);
	input->Type("<");
	input->PressKey(Key::Right);
	input->PressKey(Key::Delete);
	input->PressKey(Key::Escape);
	EXPECT_FALSE(input->WentDown(Key::Escape));
	engine.Step(0);
	EXPECT_EQ(text.text(), "<Zë");
	Tap(object);
	input->Press({1, 1});
	input->Release();
	engine.Step(0);
	input->PressKey(Key::Escape);
	EXPECT_TRUE(input->WentDown(Key::Escape));
	EXPECT_EQ(ends, (std::vector{TextInput::End::Canceled, TextInput::End::LostFocus}));
}

TEST_F(WidgetTest, ADestroyedTextInputGivesTheKeysBack) {
	Object& object = Make(R"(<Object name="Name"><Rectangle/><Label/><TextInput label="Name"/></Object>)");
	object.Find<TextInput>()->Focus();
	object.Destroy();
	engine.Step(0);
	engine.Step(0);
	input->PressKey(Key::Escape);
	EXPECT_TRUE(input->WentDown(Key::Escape));
}

TEST_F(WidgetTest, ACanvasThatIsParentedLaterGetsItsOwnRectangleBack) {
	Object& view = Template::Read(R"(<Object><Rectangle anchors="0 0 1 1"/>
		<Object name="Tip" position="10 20"><Rectangle anchors="0 0 1 0" size="-80 50"/><Canvas/></Object></Object>)",
		"Test.xml", nullptr)
					   ->Instantiate();
	engine.Step(0);
	view.SetParent(&canvas, false);
	EXPECT_EQ(view.FindNamed("Tip")->transform().rectangle()->screenArea(), (Rect{50, -5, 1000, 50}));
}

}  // namespace
