/*
 * Secret returns the key kept in the device folder, or makes, stores and returns a random one when
 * there is none of the right length.
 */
#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/KeyStore.h"

#include <mutex>
#include <openssl/rand.h>

namespace velmora {

namespace {

constexpr std::size_t KeyLength = 32;

// The desktop's key store: a file that, like all that the app writes, only its owner can read.
class KeyFile : public IKeyStore {
public:
	std::string Secret() override {
		// Held from the check to the write, so that two first callers cannot each make a key.
		std::lock_guard guard(lock);
		const std::string path = Files::Join(Folders::Current().device, "key");
		if (Files::Exists(path)) {
			std::string kept = Files::ReadAllBytes(path);
			if (kept.size() == KeyLength) return kept;
			// Comes before the write below, which goes to the same path.
			Files::KeepBackup(path);
			Log::Error(path + " is damaged and gives way to a new key; what the old one protected cannot be read");
		}
		std::string fresh(KeyLength, '\0');
		if (::RAND_bytes(reinterpret_cast<unsigned char*>(fresh.data()), KeyLength) != 1) {
			throw InvalidOperationException("There are no random numbers for a key");
		}
		// Stored before it is returned, so that nothing gets protected by a key that was never
		// kept.
		Files::WriteDurably(path, fresh);
		return fresh;
	}

private:
	std::mutex lock;
};

} // namespace

std::shared_ptr<IKeyStore> IKeyStore::MakeDefault() { return std::make_shared<KeyFile>(); }

} // namespace velmora
