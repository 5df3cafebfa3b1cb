#pragma once

#include "game/requests/IBrokerWriter.h"
#include "game/wallet/WalletUseCase.h"
#include "velmora/base/Owned.h"

#include <optional>
#include <string>

namespace critters {

class IRoster;

// Changes wallet and roster by the game's rules. There are two brokers with the same rules: the client's for the caches
// that screens show, and the backend's for the save. So a request leads to the same result in both. SetWallet and
// SetRoster must be called first.
class BaseBroker : public Owned, public IBrokerWriter {
public:
	void SetWallet(std::shared_ptr<IWallet> wallet);
	void SetRoster(std::shared_ptr<IRoster> roster) { this->roster = std::move(roster); }

	std::int64_t Get(ItemType currencyType) override;
	bool Has(ItemType currencyType, std::int64_t amount) override;
	DateTime GetLastClaimTime(ItemType currency) const override;
	OrderedMap<ItemType, std::int64_t> GetWallet() override;

	void Set(ItemType itemType, std::int64_t amount, RewardSource rewardSource, ConsumeSource consumeSource,
		const Parameters* analyticsParams = nullptr) override;
	void Add(ItemType itemType, std::int64_t amount, RewardSource source,
		const Parameters* analyticsParams = nullptr) override;
	bool TryConsume(ItemType itemType, std::int64_t amount, ConsumeSource source,
		const Parameters* analyticsParams = nullptr) override;
	bool TryConsume(ItemType itemType, std::int64_t amount, ConsumeSource source, std::int64_t& remainingAmount,
		const Parameters* analyticsParams = nullptr) override;

	bool TryRemoveManyCharacters(const std::vector<std::string>& characterUniqueIds, ConsumeSource source,
		std::vector<std::shared_ptr<ICharacterInstance>>& removedCritters, bool allowRemovingLocked = false) override;
	bool TryRemoveCharacter(const std::string& characterUniqueId, ConsumeSource source,
		std::shared_ptr<ICharacterInstance>& removedCritter, bool allowRemovingLocked = false) override;
	bool TryAddCharacter(const ICharacterInstance& character, bool isNewDexEntry, RewardSource source) override;
	bool TryAddCharacter(
		std::shared_ptr<CharacterInstance> character, bool isNewDexEntry, RewardSource source) override;

	void ClaimFreeCurrencies() override;

protected:
	// Log messages begin with the layer. Without analytics, nothing is reported.
	BaseBroker(std::string layer, const Economy& economy, IVariationAnalytics* analytics)
		: layer(std::move(layer)), economy(economy), analytics(analytics) {}

private:
	const std::string layer;
	const Economy& economy;
	IVariationAnalytics* const analytics;
	std::shared_ptr<IWallet> wallet;
	std::optional<WalletUseCase> walletUseCase;
	std::shared_ptr<IRoster> roster;
};

} // namespace critters
