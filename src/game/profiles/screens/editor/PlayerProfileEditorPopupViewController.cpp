/*
 * Lets the player edit a copy of the own profile and writes it back only on saving. PreLoad fills
 * tempProfile and the list of avatars, on which OnLoadComplete relies when it fills the card and
 * the grid and binds the buttons. Each accepted edit changes tempProfile and redraws the card
 * through UpdateProfile. Closing without saving leaves the cached profile as it was.
 */
#include "game/profiles/screens/editor/PlayerProfileEditorPopupViewController.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/dex/CritterDexEntry.h"
#include "game/dex/IDexReader.h"
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/profiles/IPlayerProfileWriter.h"
#include "game/profiles/PlayerProfileExtensions.h"
#include "game/profiles/PlayerProfileMetadataKeys.h"
#include "game/profiles/screens/editor/PlayerName.h"
#include "game/rules/IToastFactory.h"
#include "game/ui/cells/SelectableSimpleImageCell.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/widgets/TextPrompt.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/ui/RecyclingGrid.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

namespace Keys = PlayerProfileMetadataKeys;

PlayerProfileEditorPopupViewController::PlayerProfileEditorPopupViewController(ViewControllerContext& context)
	: AnimatedPopupViewController(context) {}

Task<> PlayerProfileEditorPopupViewController::PreLoad(CancellationToken) {
	// This constructor also fills in a missing name or avatar, so the card has something to show,
	// and saving stores those derived values too.
	tempProfile = EnrichedPlayerProfile(playerProfileCache, characterRepository.starterCharacters);
	for (const auto& [id, entry] : dexCache.cacheData()) {
		// Each captured form becomes an avatar of its own: a species caught as baby and as adult
		// adds two entries, the baby first.
		if (!entry->babyCaptured && !entry->adultCaptured) continue;
		// UpdateCell looks up the rarity of each listed species, so one without data must not
		// enter the list.
		if (!characterRepository.characters.Contains(id)) {
			AppLogger::Warn("Character data not found for critterId: " + id);
			continue;
		}
		if (entry->babyCaptured) availableCritterAvatars.push_back({id, CharacterAge::Baby});
		if (entry->adultCaptured) availableCritterAvatars.push_back({id, CharacterAge::Adult});
	}
	// Must follow the loop, as the indices refer to the finished list. Later, selectedAvatarIndex
	// follows the taps, while activeSelectedAvatarIndex stays on the avatar the profile had on
	// opening.
	selectedAvatarIndex = activeSelectedAvatarIndex = FindCurrentAvatar();
	co_return;
}

// Species and age must both match. Returns -1 if the current avatar is not among the captured
// ones, as can happen with a derived one; no cell is marked then.
int PlayerProfileEditorPopupViewController::FindCurrentAvatar() const {
	const auto found = std::ranges::find_if(availableCritterAvatars, [this](const Avatar& avatar) {
		return avatar.critterId == tempProfile.metadata().ValueOr(Keys::AvatarId, "") &&
			avatar.ageText() == tempProfile.metadata().ValueOr(Keys::AvatarCharacterAge, "");
	});
	return found == availableCritterAvatars.end() ? -1 : static_cast<int>(found - availableCritterAvatars.begin());
}

Task<> PlayerProfileEditorPopupViewController::OnLoadComplete(CancellationToken) {
	using Self = PlayerProfileEditorPopupViewController;
	UpdateProfile();
	// The grid's callback holds only a weak reference, so it neither keeps the controller alive
	// nor touches it once it is gone.
	view->grid->Show(
		static_cast<int>(availableCritterAvatars.size()), [self = WeakFrom(this)](Object& cell, int index) {
			if (const auto editor = self.lock()) editor->UpdateCell(cell, index);
		});
	disposables.Add({view->closeButton->clicked().Bind(this, &Self::Close),
		view->editNameButton->clicked().Bind(this, [this] { EditName().Forget(); }),
		view->onPlayerNameChanged().Bind(this, &Self::ChangeName),
		view->copyIdButton->clicked().Bind(this, &Self::CopyIdToClipboard),
		view->saveButton->clicked().Bind(this, &Self::SaveProfile)});
	co_return;
}

void PlayerProfileEditorPopupViewController::UpdateProfile() {
	// The id comes from the device and not from tempProfile, so the card shows the same id that
	// CopyIdToClipboard copies.
	view->Setup(tempProfile.name(), LocalPersistenceDevice::cachedPlayerId());
	const ProfileAvatar avatar = PlayerProfileExtensions::GetAvatar(
		&tempProfile, characterRepository, &iconCacheProvider());
	view->avatarImageCell->Setup(avatar.sprite, avatar.frameColor, avatar.innerFrameColor, true);
}

void PlayerProfileEditorPopupViewController::UpdateCell(Object& cellObject, int dataIndex) {
	auto& cell = *cellObject.Find<SelectableSimpleImageCell>();
	const Avatar& avatar = availableCritterAvatars[static_cast<std::size_t>(dataIndex)];
	const Rarity rarity = characterRepository.Item(avatar.critterId).rarity;
	cell.Setup(
		iconCacheProvider().GetCharacterIcon(avatar.critterId, avatar.age), ToColor(rarity), ToDarkColor(rarity), true);
	cell.SetSelected(dataIndex == selectedAvatarIndex);
	cell.SetActiveSelection(dataIndex == activeSelectedAvatarIndex);
	// The grid reuses its cells. Without this, a cell shown for a second entry would keep its
	// earlier handler, and one tap would select twice.
	cell.ClearSelectionHandlers();
	cell.onCardSelected().Bind(this, [this](const auto& chosen) { SelectAvatar(chosen->dataIndex); });
}

void PlayerProfileEditorPopupViewController::SelectAvatar(int dataIndex) {
	selectedAvatarIndex = dataIndex;
	const Avatar& avatar = availableCritterAvatars[static_cast<std::size_t>(dataIndex)];
	// Works on a copy and puts it back whole, which preserves the other entries, such as the party
	// members.
	auto metadata = tempProfile.metadata();
	metadata.Set(Keys::AvatarId, avatar.critterId);
	metadata.Set(Keys::AvatarCharacterAge, avatar.ageText());
	tempProfile.SetMetadata(std::move(metadata));
	UpdateProfile();
	// The previously selected cell has to lose its mark as well, not just the tapped one gain it.
	view->grid->Refresh();
}

Task<> PlayerProfileEditorPopupViewController::EditName() {
	const auto name = co_await PromptForText(Localizer::Localize("enter_name_label"), disposeToken(), refusedName);
	if (!name) co_return;
	// A refused name is handed to the next prompt: after "ab", which is too short, the prompt
	// receives "ab" again. A valid name clears it, and a cancelled prompt leaves it unchanged.
	refusedName = FindNameProblem(*name) ? *name : "";
	ChangeName(*name);
}

void PlayerProfileEditorPopupViewController::ChangeName(const std::string& name) {
	// A refused name leaves tempProfile and the input field alone, so the player can go on typing.
	// Shortening "Bobby" to "Bo" in place passes through "Bob", the last valid name, and that is
	// what saving would store.
	if (const char* problem = FindNameProblem(name)) return toastFactory.ShowToast(problem, ToastLayer::Popup);
	tempProfile.SetName(name);
	UpdateProfile();
}

void PlayerProfileEditorPopupViewController::CopyIdToClipboard() {
	// There is no id until the player has been online.
	const std::string id = LocalPersistenceDevice::cachedPlayerId();
	if (id.empty()) return toastFactory.ShowToast("no_network_toast", ToastLayer::Popup);
	toastFactory.ShowToast("copied_to_clipboard_label", ToastLayer::Popup);
	Device::Current().SetClipboard(id);
}

void PlayerProfileEditorPopupViewController::SaveProfile() {
	// Copies everything back in one go, so the name and avatar edits together raise
	// onProfileChanged once.
	playerProfileCache.SetCache(tempProfile);
	Close();
}

} // namespace critters
