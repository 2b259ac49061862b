#pragma once

#include "platform/core/OrderedMap.h"
#include "rendering/skinned/RigidTransform.h"

#include <string>
#include <vector>

namespace Platform {
class ContentValue;
}

namespace Vornet {
class SkeletonAsset;
}

namespace Content {

/// A skeleton as it is written: bones with their joints, and clips as a few key poses each.
class Rig {
public:
    explicit Rig(const Platform::ContentValue& text);

    int BoneIndexOf(const std::string& name) const; // throws when there is no such bone
    std::vector<Vornet::RigidTransform> Bindposes() const;

    /// Samples every clip, compresses it, and plans the bone-matrix texture.
    void BakeInto(Vornet::SkeletonAsset& skeleton) const;

    template <class F> void Fields(F& f)
    {
        f("bones", _bones);
        f("exported", _exported);
        f("clips", _clips);
    }

private:
    struct Bone {
        std::string Name;
        std::string Parent; // stands earlier in the list
        Platform::Vec3 Joint{0}; // in the model's space

        template <class F> void Fields(F& f)
        {
            f("name", Name);
            f("parent", Parent);
            f("at", Joint);
        }
    };

    using ByBone = Platform::OrderedMap<std::string, Platform::Vec3>;

    /// How the bones differ from standing still; those left out don't.
    struct Pose {
        float Time = 0;
        ByBone Turn; // degrees about the joint
        ByBone Move;

        template <class F> void Fields(F& f)
        {
            f("time", Time);
            f("turn", Turn);
            f("move", Move);
        }
    };

    struct Clip {
        std::string Name;
        float Seconds = 1;
        bool IsLoop = true;
        bool IsCore = false;
        Pose Hold; // added to every key
        std::vector<Pose> Keys;

        template <class F> void Fields(F& f)
        {
            f("name", Name);
            f("seconds", Seconds);
            f("loop", IsLoop);
            f("core", IsCore);
            f("hold", Hold);
            f("keys", Keys);
        }
    };

    void Check(const Clip& clip) const;
    static Platform::Vec3 Sample(const Clip& clip, ByBone Pose::* channel, const std::string& bone, float time);
    /// Where every joint is at that time, in the model's space.
    std::vector<Vornet::RigidTransform> JointsAt(const Clip& clip, float time) const;
    void BakeClip(const Clip& clip, Vornet::SkeletonAsset& skeleton) const;

    std::vector<Bone> _bones;
    std::vector<std::string> _exported;
    std::vector<Clip> _clips;
};

} // namespace Content
