#pragma once

#include "base/records/Members.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Image.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "game/events/SoundEvents.h"
#include "game/rules/UIButtonIcon.h"
#include "game/rules/UIButtonStyle.h"
#include "game/ui/widgets/IClickable.h"

namespace Velmora {
class LocalizedString;
}

ENUM_OF(std::uint8_t, UIButtonMotion, None, Bounce);

// The button of every view: a named colour, a label that can show a price, a sound and a bounce when pressed. A bare
// <UiButton/> makes any object that takes touches sound and bounce. Listen with `clicked().Bind(this, ...)`.
class UiButton : public Button, public IClickable {
public:
	UIButtonStyle buttonStyle{};
	Ref<Graphic> targetGraphic; // which takes the style's colour
	Ref<Image> icon;            // left to the view
	Ref<Label> text;
	UiSound onClickSound = UiSound::Click;
	UIButtonMotion motionStyle = UIButtonMotion::Bounce;
	std::vector<Ref<Object>> motionTargets; // without any, the button itself

	// Undefined leaves the colour as it is.
	void SetButtonStyle(UIButtonStyle style);
	void SetButtonStyle(const Color& color) { targetGraphic->SetTint(color); }

	void SetText(const Velmora::LocalizedString& localized);
	void SetText(std::string_view plain) { text->SetText(plain); }
	void SetTextColor(const Color& color) { text->SetTint(color); }
	// An amount of 0 reads "free" and has no icon.
	void SetAmount(std::int64_t amount, UIButtonIcon amountIcon, const Color& amountTextColor);
	void SetFormatedAmount(std::string_view formatedAmount, UIButtonIcon amountIcon, const Color& amountTextColor);
	void SetTextWithAmount(const Velmora::LocalizedString& localized, std::int64_t amount, UIButtonIcon amountIcon,
		const Color& amountTextColor);

	void DoMotion();

	Ref<IClickable> Instantiate(Object& parent, bool worldPosStays) override;
	void SetActive(bool state) override { object().SetActive(state); }
	bool interactable() const override { return Button::interactable(); }
	void SetInteractable(bool interactable) override { Button::SetInteractable(interactable); }
	void RemoveAllListeners() override { Button::RemoveAllListeners(); }
	void SetOnClickCallback(std::function<void()> callback) override { AddListener(std::move(callback)); }
	void Invoke() override { Button::Invoke(); }
	Rectangle* rectangle() const override { return object().transform().rectangle(); }

	void List(Members& m) override;
	void OnCreated() override { SetButtonStyle(buttonStyle); }
	void OnDisabled() override { pressMotion.CompleteAndKill(); }
	// A button that is not interactable bounces and sounds too.
	void OnPointerDown(const Pointer&) override { DoMotion(); }
	void OnPointerClick(const Pointer& pointer) override;
	void OnSubmit() override;

private:
	void SetAmountLabel(const std::function<std::string()>& compose);

	Tween pressMotion;
};
