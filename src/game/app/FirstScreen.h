#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/text/Label.h"

class DataPersistenceService;
class IPlayerCacheReader;

// Greets the player by name and tells the stage reached.
class FirstScreen : public Component {
public:
	Ref<Label> nameLabel;
	Ref<Label> stageLabel;

	void List(Members& m) override;
	void Injected(DataPersistenceService& dataService, IPlayerCacheReader& playerCache);
};
