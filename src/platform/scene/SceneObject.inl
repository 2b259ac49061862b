#pragma once

namespace Platform {

template <class T> T& SceneObject::Add()
{
    return static_cast<T&>(Add(typeid(T)));
}

template <class T> T* SceneObject::Get() const
{
    for (const auto& component : _components)
        if (T* found = dynamic_cast<T*>(component.get()))
            return found;
    return nullptr;
}

template <class T> T& SceneObject::GetOrAdd()
{
    T* found = Get<T>();
    return found ? *found : Add<T>();
}

template <class T> T* SceneObject::OnSelfOrAbove() const
{
    for (const SceneObject* object = this; object; object = object->_parent)
        if (T* found = object->Get<T>())
            return found;
    return nullptr;
}

template <class T, class Visit> bool SceneObject::VisitBelow(bool activeOnly, Visit&& visit) const
{
    if (activeOnly && !_isActive)
        return true;
    for (const auto& component : _components)
        if (T* found = dynamic_cast<T*>(component.get()); found && !visit(*found))
            return false;
    for (const SceneObject* child : _children)
        if (!child->VisitBelow<T>(activeOnly, visit))
            return false;
    return true;
}

template <class T> T* SceneObject::FirstBelow(bool activeOnly) const
{
    T* first = nullptr;
    VisitBelow<T>(activeOnly, [&](T& found) {
        first = &found;
        return false;
    });
    return first;
}

template <class T> std::vector<T*> SceneObject::AllBelow(bool activeOnly) const
{
    std::vector<T*> all;
    VisitBelow<T>(activeOnly, [&](T& found) {
        all.push_back(&found);
        return true;
    });
    return all;
}

} // namespace Platform
