#pragma once

#include "base/records/Record.h"
#include "platform/core/Generators.h"
#include "platform/core/PlayerPrefsProvider.h"
#include "platform/core/files/FileSaver.h"
#include "platform/core/identity/IPlatformPlayer.h"

#include <functional>
#include <memory>
#include <optional>

namespace Velmora {

// Whether a text is an id such as 0f8fad5b-d9cb-469f-a165-70867728950e, in either case.
bool IsValidUUID(std::string_view accountId);

// Whether a text can serve as an account's id. The service may give other ids than UUIDs, but each names a folder.
bool IsUsableAccountId(std::string_view accountId);

// The player of this device, kept in a small file so that one identity lasts from one run to the next. When that file
// is lost or damaged, the account's id is looked for elsewhere, since the player's progress hangs on it. Only then does
// the player get a new identity; the ids that the maker's older libraries left in the preferences are taken over.
class PlatformPlayer : public IPlatformPrivatePlayer {
public:
	static constexpr const char* PlayerSaveFilename = "player_data.json";
	static constexpr const char* LegacyCorePlayerIdKey = "VQZ.Core.PlayerProfile.PlayerId";
	static constexpr const char* LegacyPlayerProfilePlayerIdKey = "Velmora.PlayerProfile.PlayerId";
	// On machines that do not say what they are.
	static constexpr const char* NameWithoutDevice = "player-editor";

	// Gives the id that the lost file held, or an empty text.
	using AccountIdFinder = std::function<std::string()>;

	// Collaborators that are left out are the device's own. A given account id makes a new identity under that id.
	// Throws FileException when the file is there but cannot be opened.
	PlatformPlayer(std::optional<std::string> accountId, std::optional<std::string> persistentStoragePath,
		bool shouldCheckForCachedInformation, std::shared_ptr<IFileSaver> fileSaver = nullptr,
		std::shared_ptr<IIdGenerator> idGenerator = nullptr,
		std::shared_ptr<IPlayerPrefsProvider> playerPrefsProvider = nullptr,
		const AccountIdFinder& findLostAccountId = {});

	const std::string& name() const override { return data.name; }
	const std::string& privatePlayerId() const override { return data.privateId; }
	const std::string& publicPlayerId() const override { return data.publicId; }
	const std::string& accountId() const override { return data.accountId; }
	const std::string& authenticationToken() const override { return data.authenticationToken; }
	DateTime bannedUntil() const override { return bannedUntil_; }
	const std::string& banReason() const override { return data.banReason; }

	// These last until the next start only.
	void SetAuthenticationToken(std::string token) { data.authenticationToken = std::move(token); }
	void SetBannedUntil(DateTime bannedUntil) { bannedUntil_ = bannedUntil; }
	void SetBanReason(std::string reason) { data.banReason = std::move(reason); }

	void UpdatePlayer(const IPlayerAccount& playerAccount) override;

private:
	struct Data {
		std::string name;
		std::string accountId;
		std::string privateId;
		std::string publicId;
		std::string authenticationToken;
		std::string banReason;

		void List(Members& m) {
			m("name", name)("accountId", accountId)("privateId", privateId)("publicId", publicId);
			m("authenticationToken", authenticationToken)("banReason", banReason);
		}
	};

	bool LoadCachedData();
	std::optional<std::string> RecoverAccountId(const AccountIdFinder& findLostAccountId);
	void GenerateData(std::optional<std::string> accountId, IIdGenerator& ids, const IPlayerPrefsProvider& preferences);
	void Save();

	std::shared_ptr<IFileSaver> fileSaver;
	Data data;
	DateTime bannedUntil_;
};

} // namespace Velmora
