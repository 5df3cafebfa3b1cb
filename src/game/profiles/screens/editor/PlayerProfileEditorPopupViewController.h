#pragma once

#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/screens/editor/PlayerProfileEditorPopupView.h"
#include "game/rules/CharacterAge.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class CharacterRepository;
class IDexReader;
class IPlayerProfileWriter;
class IToastFactory;

// Lets the player choose a name, and an avatar among the critters that they have caught. It edits a copy of the
// profile; only saving writes it back, which also publishes it.
class PlayerProfileEditorPopupViewController final : public AnimatedPopupViewController<PlayerProfileEditorPopupView> {
public:
	explicit PlayerProfileEditorPopupViewController(ViewControllerContext& context);

private:
	struct Avatar {
		std::string critterId;
		CharacterAge age{};

		std::string ageText() const { return std::to_string(static_cast<int>(age)); }
	};

	Task<> PreLoad(CancellationToken cancellation) override;
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	// Of the profile's avatar; -1 when it is not among those on offer.
	int FindCurrentAvatar() const;
	void UpdateProfile();
	void UpdateCell(Object& cellObject, int dataIndex);
	void SelectAvatar(int dataIndex);
	Task<> EditName();
	void ChangeName(const std::string& name);
	void CopyIdToClipboard();
	void SaveProfile();

	const IDexReader& dexCache = Inject();
	const CharacterRepository& characterRepository = Inject();
	IPlayerProfileWriter& playerProfileCache = Inject();
	IToastFactory& toastFactory = Inject();
	EnrichedPlayerProfile tempProfile;
	std::vector<Avatar> availableCritterAvatars;
	int selectedAvatarIndex = -1;
	int activeSelectedAvatarIndex = -1; // as the popup opened
};
