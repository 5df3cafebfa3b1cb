#pragma once

#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/screens/editor/PlayerProfileEditorPopupView.h"
#include "game/rules/CharacterAge.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class CharacterRepository;
class IDexReader;
class IPlayerProfileWriter;
class IToastFactory;

// Lets the player edit their name and choose an avatar among the critters they have caught. It edits a copy of the
// profile, which is written back, and so published, only when the player saves it.
class PlayerProfileEditorPopupViewController final : public AnimatedPopupViewController<PlayerProfileEditorPopupView> {
public:
	NAMED(PlayerProfileEditorPopupViewController);
	explicit PlayerProfileEditorPopupViewController(ViewControllerContext& context);

private:
	struct Avatar {
		std::string critterId;
		CharacterAge age{};

		std::string ageText() const { return std::to_string(static_cast<int>(age)); }
	};

	Task<> PreLoad(CancellationToken cancellation) override;
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	// The index of the profile's avatar, or -1 when it is not in the grid.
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
	std::string refusedName; // the player goes on from it
	std::vector<Avatar> availableCritterAvatars;
	int selectedAvatarIndex = -1;
	int activeSelectedAvatarIndex = -1; // the avatar that was selected when the popup opened
};

} // namespace critters
