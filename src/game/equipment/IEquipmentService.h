/*
 * Lets callers hand over equipment without depending on the class that stores it.
 */
#pragma once

#include <memory>

class CharacterEquipmentInstance;

// Where new equipment arrives.
class IEquipmentService {
public:
	virtual ~IEquipmentService() = default;
	virtual void Add(std::shared_ptr<CharacterEquipmentInstance> equipmentInstance, bool isNew) = 0;
};
