/*
 * Shows a small dialog built from a layout text inside the program. Open registers the component
 * types, reads the layout and returns the popup found in it; Setup must follow, since it sets the
 * heading and connects the buttons. A press on either button destroys the popup's object and runs
 * one of the two actions, so one popup serves one login attempt.
 */
#include "velmora/platform/account/providers/DummyProviderLoginPopup.h"

#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/platform/account/providers/LoginProviderSettings.h"

namespace velmora {

namespace {

// Part of the program instead of a game's content, so that every game has it. Its texts are for developers and not
// translated.
constexpr std::string_view Layout = R"(
<Object name="DummyProviderLoginPopup">
	<Canvas order="1"/>
	<Image tint="#00000080" touches="true"/>
	<DummyProviderLoginPopup title="Heading" email="Email" cancel="Cancel" confirm="Confirm"/>
	<Object name="Panel">
		<Rectangle size="900 640"/>
		<Image tint="#F4F4F6"/>
		<Object name="Heading" position="0 230">
			<Rectangle size="800 70"/>
			<Label size="52" tint="#202030"/>
		</Object>
		<Object name="EmailName" position="-290 100">
			<Rectangle size="200 88"/>
			<Label text="Email:" size="42" placement="Left" tint="#202030"/>
		</Object>
		<Object name="Email" position="110 100">
			<Rectangle size="580 88"/>
			<Image tint="#FFFFFF" touches="true"/>
			<TextInput label="Address" caret="Caret"/>
			<Object name="Viewport">
				<Rectangle anchors="0 0 1 1" size="-40 0"/>
				<Mask/>
				<Object name="Address">
					<Rectangle anchors="0 0 1 1" size="-10 0"/>
					<Label size="42" wraps="false" placement="Left" tint="#202030"/>
					<Object name="Caret" active="false">
						<Rectangle anchors="0 0.5" size="4 56"/>
						<Image tint="#202030"/>
					</Object>
				</Object>
			</Object>
		</Object>
		<Object name="Explanation" position="0 -30">
			<Rectangle size="800 110"/>
			<Label text="Add an email address to be associated with the current Player Account" size="36" tint="#202030"/>
		</Object>
		<Object name="Cancel" position="-210 -200">
			<Rectangle size="380 108"/>
			<Image tint="#6A6A7C" touches="true"/>
			<Button/>
			<Object name="Text"> <Rectangle anchors="0 0 1 1"/> <Label text="Cancel" size="42"/> </Object>
		</Object>
		<Object name="Confirm" position="210 -200">
			<Rectangle size="380 108"/>
			<Image tint="#2F6FDE" touches="true"/>
			<Button/>
			<Object name="Text"> <Rectangle anchors="0 0 1 1"/> <Label text="Log in" size="42"/> </Object>
		</Object>
	</Object>
</Object>)";

} // namespace

DummyProviderLoginPopup& DummyProviderLoginPopup::Open() {
	// Both registrations come before the read because the layout uses engine components as well as
	// this class by name.
	RegisterEngineComponents();
	ComponentTypes::Add<DummyProviderLoginPopup>("DummyProviderLoginPopup");
	// The result of Find is dereferenced unchecked, so the layout must keep its
	// DummyProviderLoginPopup element.
	return *Template::Read(Layout, "DummyProviderLoginPopup", {})->Instantiate().Find<DummyProviderLoginPopup>();
}

void DummyProviderLoginPopup::List(Members& m) {
	// These names are the attributes of the DummyProviderLoginPopup element in the layout, whose
	// values name objects there: title="Heading" links title to the label of the object Heading.
	// Rename an attribute or an object in both places.
	m("title", title)("email", email)("cancel", cancel)("confirm", confirm);
}

void DummyProviderLoginPopup::Setup(const std::string& providerName,
	std::function<void(const std::string& token, const std::string& email)> confirmAction,
	std::function<void()> cancelAction) {
	// The layout gives the heading no text of its own. The name "Dummy Email" makes it "Login into
	// Dummy Email".
	title->SetText("Login into " + providerName);
	cancel->clicked().Bind(this, [this, cancelAction = std::move(cancelAction)] {
		object().Destroy();
		cancelAction();
	});
	confirm->clicked().Bind(this, [this, confirmAction = std::move(confirmAction)] {
		// Copied before the destruction, because the input field belongs to the object that is
		// destroyed.
		const std::string address = email->text();
		object().Destroy();
		// The token comes from the settings, not from the player, and goes first; the address is
		// passed as typed.
		confirmAction(LoginProviderSettings::Current().dummyToken, address);
	});
}

} // namespace velmora
