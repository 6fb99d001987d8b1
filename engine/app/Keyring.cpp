#include "engine/app/Keyring.h"

#include <libsecret/secret.h>

#include <memory>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"

namespace tallivar {
namespace {

const SecretSchema secretSchema{"Tallivar.Secret", SECRET_SCHEMA_NONE, {{"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

}  // namespace

std::optional<std::string> Keyring::Read(const std::string& name) {
    if (The<System>().IsSimulated()) return simulated.contains(name) ? std::optional(simulated.at(name)) : std::nullopt;
    const std::unique_ptr<char, void (*)(char*)> secret(
        secret_password_lookup_sync(&secretSchema, nullptr, nullptr, "name", name.c_str(), nullptr), secret_password_free);
    return secret ? std::optional<std::string>(secret.get()) : std::nullopt;
}

void Keyring::Keep(const std::string& name, const std::string& secret) {
    if (The<System>().IsSimulated()) return void(simulated[name] = secret);
    if (!secret_password_store_sync(&secretSchema, SECRET_COLLECTION_DEFAULT, "Tallivar", secret.c_str(), nullptr, nullptr, "name",
                                    name.c_str(), nullptr)) {
        Log::Info("No keyring has taken {0}, so it isn't remembered.", name);
    }
}

void Keyring::Forget(const std::string& name) {
    if (The<System>().IsSimulated()) return void(simulated.erase(name));
    secret_password_clear_sync(&secretSchema, nullptr, nullptr, "name", name.c_str(), nullptr);
}

}  // namespace tallivar
