#pragma once

#include "velmora/base/records/Record.h"
#include "velmora/platform/core/Generators.h"
#include "velmora/platform/core/PlayerPrefsProvider.h"
#include "velmora/platform/core/files/FileSaver.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"

#include <functional>
#include <memory>
#include <optional>

namespace velmora {

// Whether the text is a UUID such as 0f8fad5b-d9cb-469f-a165-70867728950e, in upper or lower case.
bool IsValidUUID(std::string_view accountId);

// Whether the text is safe as an account id. The service may issue ids other than UUIDs, but since each becomes the
// name of a folder, it must be a valid file name.
bool IsUsableAccountId(std::string_view accountId);

// The player's identity, stored in a small file so that it lasts between runs. The player's progress depends on the
// account id, so when the file is lost or damaged, the id is first recovered from elsewhere. Only if that fails is a
// new identity generated, which takes over the ids that older SDK versions left in the preferences.
class PlatformPlayer : public IPlatformPrivatePlayer {
public:
	static constexpr const char* PlayerSaveFilename = "player_data.json";
	static constexpr const char* LegacyCorePlayerIdKey = "VQZ.Core.PlayerProfile.PlayerId";
	static constexpr const char* LegacyPlayerProfilePlayerIdKey = "Velmora.PlayerProfile.PlayerId";
	// The player's name on devices that do not report a model.
	static constexpr const char* NameWithoutDevice = "player-editor";

	// Returns the account id that the lost file held, or an empty text.
	using AccountIdFinder = std::function<std::string()>;

	// Tells whether the id in the file belongs to somebody else, as after the file was damaged or copied.
	using AccountIdCheck = std::function<bool(const std::string& accountId)>;

	// Null collaborators are replaced by the real ones. A given account id starts a new identity with that id. Throws
	// FileException when the file exists but cannot be opened.
	PlatformPlayer(std::optional<std::string> accountId, std::optional<std::string> persistentStoragePath,
		bool shouldCheckForCachedInformation, std::shared_ptr<IFileSaver> fileSaver = nullptr,
		std::shared_ptr<IIdGenerator> idGenerator = nullptr,
		std::shared_ptr<IPlayerPrefsProvider> playerPrefsProvider = nullptr,
		const AccountIdFinder& findLostAccountId = {}, const AccountIdCheck& isForeignAccountId = {});

	const std::string& name() const override { return data.name; }
	const std::string& privatePlayerId() const override { return data.privateId; }
	const std::string& publicPlayerId() const override { return data.publicId; }
	const std::string& accountId() const override { return data.accountId; }
	const std::string& authenticationToken() const override { return data.authenticationToken; }
	DateTime bannedUntil() const override { return bannedUntil_; }
	const std::string& banReason() const override { return data.banReason; }

	// Kept in memory only, until the next start.
	void SetAuthenticationToken(std::string token) { data.authenticationToken = std::move(token); }
	void SetBannedUntil(DateTime bannedUntil) { bannedUntil_ = bannedUntil; }
	void SetBanReason(std::string reason) { data.banReason = std::move(reason); }

	void UpdatePlayer(const IPlayerAccount& playerAccount) override;
	// Writes the file if the last attempt has failed.
	void SaveAgain();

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

	bool LoadCachedData(const AccountIdCheck& isForeignAccountId);
	std::optional<std::string> RecoverAccountId(const AccountIdFinder& findLostAccountId);
	void GenerateData(std::optional<std::string> accountId, IIdGenerator& ids, const IPlayerPrefsProvider& preferences);
	void Save();

	std::shared_ptr<IFileSaver> fileSaver;
	Data data;
	DateTime bannedUntil_;
	bool isSaved = true;
};

} // namespace velmora
