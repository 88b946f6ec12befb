// Disk trouble that lasts for as long as one of these objects lives.
#pragma once

#include <linux/capability.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>
#include <system_error>
#include <utility>
#include <vector>

// No file of this process may grow beyond this size. To a writer that looks like a full disk.
class FullDisk {
  public:
    explicit FullDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &before_);
        const rlimit limit{size, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }
    FullDisk(const FullDisk&) = delete;

  private:
    rlimit before_;
};

// Takes rights to files or folders away, even from root.
class WithoutPermissions {
  public:
    WithoutPermissions(const std::vector<std::filesystem::path>& paths,
                       std::filesystem::perms rights) {
        for (const std::filesystem::path& each : paths) {
            const auto before = std::filesystem::status(each).permissions();
            rights_.emplace_back(each, before);
            permissions(each, before & ~rights);
        }
        __user_cap_data_struct without[2];
        syscall(SYS_capget, &header_, before_);
        syscall(SYS_capget, &header_, without);
        without[0].effective &= ~(1u << CAP_DAC_OVERRIDE | 1u << CAP_DAC_READ_SEARCH);
        syscall(SYS_capset, &header_, without);
    }
    ~WithoutPermissions() {
        syscall(SYS_capset, &header_, before_);
        std::error_code ignored;  // it may be gone by now
        for (const auto& [path, rights] : rights_) permissions(path, rights, ignored);
    }
    WithoutPermissions(const WithoutPermissions&) = delete;

  private:
    std::vector<std::pair<std::filesystem::path, std::filesystem::perms>> rights_;
    __user_cap_header_struct header_{_LINUX_CAPABILITY_VERSION_3, 0};
    __user_cap_data_struct before_[2];
};

struct ReadOnly : WithoutPermissions {
    explicit ReadOnly(const std::vector<std::filesystem::path>& paths)
        : WithoutPermissions(paths, std::filesystem::perms::owner_write) {}
};

inline std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder) {
    return {std::filesystem::directory_iterator(folder), {}};
}
