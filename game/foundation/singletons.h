// Services of which there is one, made when it is first asked for.
//
//     class Weather : public MonoSingleton<Weather>            a component, on an object of its own
//     class Journal : public Singleton<Journal>                a plain object
//     class Colours : public BaseSettingAsset<Colours>         settings, from a file of the package
//
// All are reached by Instance(): Weather::Instance()->Rain();
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <utility>

#include "engine/scene/component.h"
#include "engine/scene/scenes.h"
#include "engine/scene/settings.h"

namespace game {

using namespace engine;

// Remembers which component singletons were destroyed: none comes back to life while the game ends.
class Initializer {
 public:
    template <class T>
    static bool GetSingletonStatus() {
        return singletonStatus[typeid(T)];
    }
    template <class T>
    static void SetToIsDestroying() {
        singletonStatus[typeid(T)] = true;
    }
    // Forgets them all. Called once, when the first scene has come.
    static void InitLoader() { singletonStatus.clear(); }

 private:
    static inline std::unordered_map<std::type_index, bool> singletonStatus;
};

// --- Components

// What component singletons of all types have in common.
class AnyMonoSingleton : public Component {
 public:
    // Makes it exist: Weather::Instance()->Startup();
    void Startup() {}

    // Once, when it is created.
    virtual void Init() {}
    // Once, when it is destroyed.
    virtual void Dispose() {}

 protected:
    // The object "Boot", which holds them across all scenes.
    static SceneObject* Boot();
    // A new one in there, named after its type.
    static Component* Make(const ComponentType& type);
    // Another one is in use already.
    void DestroyUnused(Component& unused) const;
    void KeepParent() const;
};

// Needs a COMPONENT line like any other. One that stands in a scene is used, and goes with it for good. What
// several have in common may stand in a base of their own.
template <class T, class Base = AnyMonoSingleton>
class MonoSingleton : public Base {
 public:
    using Base::Base;

    // Null once it was destroyed, and when the game ends.
    static Ref<T> Instance() {
        if (mInstance || Initializer::GetSingletonStatus<T>()) return mInstance;
        Base::Boot();
        mInstance = Scenes::FindFirst<T>();
        if (!mInstance) mInstance = static_cast<T*>(Base::Make(ComponentType::Of<T>()));
        return mInstance;
    }

    void OnCreate() override {
        if (!mInstance) mInstance = static_cast<T*>(this);
        for (T* other : Scenes::FindAll<T>())
            if (mInstance != other) this->DestroyUnused(*other);
        this->KeepParent();
        this->Init();
    }
    void OnDestroy() override {
        if (mInstance != this) return;
        Initializer::SetToIsDestroying<T>();
        this->Dispose();
        mInstance = nullptr;
    }
    void OnQuit() override {
        if (mInstance == this) Initializer::SetToIsDestroying<T>();
    }

 private:
    static inline Ref<T> mInstance;
};

// --- Plain objects

template <class T>
class Singleton {
 public:
    virtual ~Singleton() = default;

    static T& Instance() {
        if (!m_instance) {
            m_instance = new T;
            m_instance->Init();  // may already ask for the instance, which the constructor may not
        }
        return *m_instance;
    }
    // Ends it without Dispose; the next one who asks gets a new one.
    static void Release() { delete std::exchange(m_instance, nullptr); }

    virtual void Init() {}
    virtual void Dispose() = 0;

 private:
    static inline T* m_instance = nullptr;
};

// --- Settings: those of the package, or new ones when it has none. They need a SETTINGS line.

struct IInitialize {
    virtual ~IInitialize() = default;
    // Called whenever the settings are asked for.
    virtual void OnCreatedRuntime() = 0;
};

struct ISingleton {
    virtual ~ISingleton() = default;
    // Called once, when the settings are there.
    virtual void Initialize() = 0;
};

template <class T>
Ref<T> LoadOrMakeSettings() {
    const Ref<T> found = Resources::Load<T>(settingsName<T>);
    return found ? found : Ref<T>(new T);
}

template <class T>
class BaseSettingAsset : public Asset, public IInitialize {
 public:
    static Ref<T> Instance() {
        if (!instance) instance = LoadOrMakeSettings<T>();
        instance->OnCreatedRuntime();
        return instance;
    }
    static void Instance(Ref<T> other) { instance = std::move(other); }

    void OnCreatedRuntime() override {}

 private:
    static inline Ref<T> instance;
};

template <class T>
class RuntimeScriptableSingleton : public Asset, public ISingleton {
 public:
    static Ref<T> Instance() {
        if (!instance) LoadOrCreate();
        return instance;
    }
    static void LoadOrCreate() {
        instance = LoadOrMakeSettings<T>();
        instance->Initialize();
    }
    // Makes the file's folder. The game itself changes no settings of the package.
    static void Save(const std::filesystem::path& filePath) {
        if (!instance) instance = new T;
        if (filePath.has_parent_path()) std::filesystem::create_directories(filePath.parent_path());
    }

    void Initialize() override {}

 private:
    static inline Ref<T> instance;
};

}  // namespace game
