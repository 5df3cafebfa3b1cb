#include "kit/TestPlayer.h"

#include "game/events/GameRestartEvent.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/AppDateTime.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/ui/controllers/UIParent.h"
#include "kit/SaveBuilder.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/TextInput.h"
#include "velmora/platform/localization/Localizer.h"

#include <gmock/gmock.h>

namespace {

constexpr const char* Form = R"(<Object name="Form">
	<Canvas order="900" ownOrder="true"/> <Rectangle anchors="0 0 1 1"/> <Image touches="true" tint="surface"/>
	<Object name="Buy" position="0 600">
		<Rectangle size="300 100"/> <Image touches="true" tint="action"/> <Button/>
		<Object name="Caption"> <Rectangle size="300 100"/> <Label text="&lt;b>Buy now" tint="ink"/> </Object>
	</Object>
	<Object name="Name" template="TextField" position="0 400"/>
	<Object name="Hidden" active="false"> <Rectangle size="100"/> <Touchable/> <Button/> </Object>
	<Object name="Far" position="3000 0"> <Rectangle size="100"/> <Touchable/> <Button/> </Object>
	<Object name="Under" position="0 -700"> <Rectangle size="100"/> <Touchable/> <Button/> </Object>
	<Object name="Lid" position="0 -700"> <Rectangle size="200"/> <Touchable/> </Object>
	<Object name="List">
		<Rectangle size="400"/> <Mask/> <ScrollView content="Rows"/>
		<Object name="Rows">
			<Rectangle anchors="0.5 1" pivot="0.5 1" size="400 2000"/>
			<Object name="Card" template="CardFace" position="0 800"> <Rectangle size="300"/> </Object>
			<Object name="Last" template="CardFace" position="0 -900"> <Button/> </Object>
		</Object>
	</Object>
</Object>)";

Object& ShowForm() {
	return Template::Read(Form, "Form.xml", &Templates::Get)->Instantiate(&World::Current().Find<UIParent>()->object());
}

auto FailsWith(const std::string& part) { return testing::ThrowsMessage<PlayFailure>(testing::HasSubstr(part)); }

} // namespace

TEST(TestPlayer, TapsTypesAndScrolls) {
	TestPlayer player(PreparedSave::AfterLessons);
	Object& form = ShowForm();
	int clicks = 0;
	for (Button* button : form.FindAllInChildren<Button>()) button->AddListener([&clicks] { ++clicks; });

	player.Tap("Form/Buy");
	player.TapText("Buy now");
	player.Tap("Form/Name");
	player.Type("A name that is much too long for its field");
	EXPECT_TRUE(player.Sees("Form/Caret")) << "the text slides along";
	player.Picture("form");
	player.Press(Key::Enter);
	EXPECT_EQ(player.TextOf("Form/TextInput"), "A name that is much too long for its field");
	player.Drag("Form/List", {0, 400});
	EXPECT_FALSE(player.Sees("Form/Card"));
	player.ScrollUntil("Form/List", [&] { return player.Sees("Last"); });
	player.Tap("Last");
	EXPECT_EQ(clicks, 3);
}

TEST(TestPlayer, SaysWhatIsInTheWay) {
	TestPlayer player(PreparedSave::AfterLessons);
	ShowForm();
	const std::pair<const char*, const char*> cases[] = {
		{"Nothing", "there is no such object"},
		{"Form/Hidden", "is hidden: Hidden is inactive"},
		{"Form/Far", "is off the screen"},
		{"Form/Last", "scrolled out of sight"},
		{"Form/Under", "Form/Lid"},
		{"Form/Touchable", "it fits several"},
	};
	for (const auto& [selector, message] : cases) EXPECT_THAT([&] { player.Tap(selector); }, FailsWith(message));
	CustomEventSystem::Instance()->BlockProcessing("busy");
	EXPECT_THAT([&] { player.Tap("Form/Buy"); }, FailsWith("the input gate is closed"));
	EXPECT_THAT([&] { player.WaitFor("Nothing", 1); }, FailsWith("Caption \"Buy now\""));
}

TEST(TestPlayer, FailsOnWhatWasNotAnnounced) {
	TestPlayer player(PreparedSave::AfterLessons);
	player.ExpectError("foreseen");
	Log::Error("foreseen");
	player.Step();
	Log::Error("out of the blue");
	EXPECT_THAT([&] { player.Step(); }, FailsWith("The game logged: out of the blue"));
	Localizer::Localize("no_such_key");
	EXPECT_THAT([&] { player.Step(); }, FailsWith("no_such_key"));
	GameRestartEvent::Trigger(RestartReason::Failure);
	EXPECT_THAT([&] { player.Step(); }, FailsWith("The game restarts: Failure"));
}

TEST(TestPlayer, ThePreparedSaveOutlastsRestartsPausesAndDaysAway) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) { save.AddCritter("fox"); });
	const DateTime start = AppDateTime::UtcNow();
	player.Restart();
	player.Pause();
	player.Resume(TimeSpan::FromHours(1));
	player.Reopen(TimeSpan::FromDays(3));
	player.Wait(60, 10);
	EXPECT_EQ(player.Get<IRosterReader>().roster().size(), 31u);
	EXPECT_EQ(player.Get<IRosterReader>().GetActivePartySize(), 5);
	EXPECT_NEAR((AppDateTime::UtcNow() - start).totalSeconds(), 73 * 3600 + 60, 30);
}

TEST(TestPlayer, EveryPreparedSaveStarts) {
	const std::pair<PreparedSave, std::size_t> cases[] = {
		{PreparedSave::Nothing, 0}, {PreparedSave::New, 1}, {PreparedSave::EndGame, 300}};
	for (const auto& [save, critters] : cases) {
		TestPlayer player(save);
		EXPECT_EQ(player.Get<IRosterReader>().roster().size(), critters);
	}
}
