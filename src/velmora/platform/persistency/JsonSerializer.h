#pragma once

#include "velmora/base/records/Record.h"

#include <optional>

namespace velmora {

// Serializes and deserializes records.
class ISerializer {
public:
	virtual ~ISerializer() = default;

	template<class T>
	std::string SerializeObject(const T& object) const {
		return Write(DescriptorOf<T>::descriptor, &object);
	}
	// Empty when the data represent null.
	template<class T>
	std::optional<T> DeserializeObject(std::string_view bytes) const {
		std::optional<T> object;
		Read(DescriptorOf<std::optional<T>>::descriptor, &object, bytes);
		return object;
	}

	virtual std::string Write(const TypeDescriptor& descriptor, const void* object) const = 0;
	virtual void Read(const TypeDescriptor& descriptor, void* object, std::string_view bytes) const = 0;
	virtual std::string ToText() const = 0;
};

// Uses compact JSON in UTF-8. Throws a JsonException for invalid JSON.
class JsonSerializer : public ISerializer {
public:
	std::string Write(const TypeDescriptor& descriptor, const void* object) const override;
	void Read(const TypeDescriptor& descriptor, void* object, std::string_view bytes) const override;
	std::string ToText() const override { return "JsonSerializer"; }
};

} // namespace velmora
