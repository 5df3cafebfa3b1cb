#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

class SkillDescriptionTagReader;

// Explains the link of a text that the player has tapped. A second tap on the same link closes it.
class DescriptionTooltipView : public BaseTooltip {
public:
	Ref<Label> description;
	float yOffset = 25; // above the tap

	// The text whose links it explains. Until it has one, it shows nothing.
	void Setup(Ref<Label> text) { trackedText = text; }
	// An empty description hides it. Localized, the description in lower case is the key.
	void Present(const std::string& text, Vector2 position, bool localize);
	void HideTooltip();

	void HandlePointerClick(const Pointer& pointer);
	// Links that name a value of the skill are expanded by the reader; the others are keys.
	void HandlePointerClickWithSkill(const Pointer& pointer, SkillDescriptionTagReader& reader);

	void List(Members& m) override;
	void OnCreated() override;

private:
	Task<> PresentWhenLaidOut(Vector2 position, CancellationToken cancellation);
	std::string LinkAt(const Pointer& pointer) const;

	Ref<Label> trackedText;
	std::string currentDescription;
	CancellationSource pendingPresentation;
};
