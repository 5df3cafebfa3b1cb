#pragma once

#include "engine/scene/Component.h"

namespace Velmora {
class IVelmoraPlatform;
}
struct DataRepositoryAsset;

// For a scene that watches the live service: a data set and a bare platform, without anything of the game around them.
class ProdPlatInitializer : public Component {
public:
	std::string dataSource; // address of the data set

	const std::shared_ptr<DataRepositoryAsset>& dataRepositoryAsset() const { return dataRepositoryAsset_; }
	const std::shared_ptr<Velmora::IVelmoraPlatform>& platformSDK() const { return platformSDK_; }
	// As the last attempt to sign in went.
	bool authenticated() const { return *authenticated_; }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	std::shared_ptr<DataRepositoryAsset> dataRepositoryAsset_;
	std::shared_ptr<Velmora::IVelmoraPlatform> platformSDK_;
	std::shared_ptr<bool> authenticated_ = std::make_shared<bool>(false);
};
