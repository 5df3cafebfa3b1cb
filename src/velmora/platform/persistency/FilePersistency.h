#pragma once

#include "velmora/platform/persistency/JsonSerializer.h"

#include <memory>

namespace velmora {

// Stores a single object. Throws when reading or writing fails, or when the data cannot be parsed.
class IFilePersistency {
public:
	virtual ~IFilePersistency() = default;

	// Empty when nothing is stored.
	template<class T>
	std::optional<T> Read() const {
		std::optional<T> object;
		ReadInto(DescriptorOf<std::optional<T>>::descriptor, &object);
		return object;
	}
	template<class T>
	void Write(const T& object) {
		WriteFrom(DescriptorOf<T>::descriptor, &object);
	}
	virtual void Delete() = 0;

protected:
	virtual void ReadInto(const TypeDescriptor& descriptor, void* object) const = 0;
	virtual void WriteFrom(const TypeDescriptor& descriptor, const void* object) = 0;
};

EXCEPTION(InvalidFilePersistencyParametersException, Exception);

// Stores the object in a file, which is written atomically. The folder must exist.
class FilePersistency : public IFilePersistency {
public:
	FilePersistency(std::string filepath, std::shared_ptr<const ISerializer> serializer);
	static bool IsValid(std::string_view filepath);

	void Delete() override;

protected:
	void ReadInto(const TypeDescriptor& descriptor, void* object) const override;
	void WriteFrom(const TypeDescriptor& descriptor, const void* object) override;

private:
	const std::string filepath;
	const std::shared_ptr<const ISerializer> serializer;
};

} // namespace velmora
