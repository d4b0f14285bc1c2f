/*
 * Supplies the full server reply that the health tests share. It is parsed anew at each call, so a
 * test can replace a key in its own copy without touching the others. The expected texts of the
 * tests repeat these numbers and names, so a value changed here has to be changed there too.
 */
#pragma once
#include <QJsonDocument>
#include <QJsonObject>

// A snapshot with every field.
inline QJsonObject busyServer()
{
    // Text that is not valid JSON would give an empty object and no error, so a slip shows up only
    // as figures missing from the pages. The gaps matter: a core without a number, one without a
    // load, an empty memory slot and a process with just a state show what a page puts in place of
    // an absent field. So do the odd spellings: the container state "Running" and the service flag
    // "true" as text do not count as running.
    return QJsonDocument::fromJson(R"({
        "status": "OK",
        "system": {"hostname": "shop-1", "model": "Rack 200", "ip_address": "192.0.2.10"},
        "os": {"distro": "Debian", "release": 12, "codename": "bookworm", "kernel": "6.1.0", "arch": "x64",
               "uptime_days": 41.5, "boot_time": "2024-03-05 04:10:00"},
        "availability": {"health_score": 92.7, "status": "HEALTHY"},
        "cpu": {"model": "Octa 3000", "cores": 8, "physicalCores": 4, "speed_ghz": 2.45,
                "usage": {"total_percent": 45.67, "user": 33.41, "system": 12, "idle": 54.33},
                "per_core": [{"core": 0, "load": 12.9}, {"core": 1, "load": 61}, {"core": 2, "load": 100},
                             {"core": 3, "load": 45}, {"load": 7}, {"core": 5}, {"core": 6, "load": 33}]},
        "cpu_temperature": {"main": 58},
        "memory": {"usage_percent": 48.49, "total_mb": 16384, "used_mb": 7945, "layout": [
            {"bank": "BANK 0", "type": "DDR4", "size_gb": 16, "speed_mhz": 3200, "manufacturer": "Acme"}, {}]},
        "swap": {"total_mb": 2048, "used_mb": 120, "free_mb": 1928, "usage_percent": 5.86},
        "disk": [{"mount": "/", "usage_percent": 42.9, "used_gb": 42.9, "total_gb": 100},
                 {"mount": "/var/lib/backups/nightly", "usage_percent": 91, "used_gb": 1820.25, "total_gb": 2000}],
        "disk_io": {"read_ops": 12345678901, "write_ops": 999},
        "network_interfaces": [{"name": "eth0", "operstate": "up", "ip4": "192.0.2.10", "mac": "02:00:5e:10:00:01"},
                               {"name": "eth1", "operstate": "UP"}],
        "thermal": {"cpu": {"cores": [{"label": "Package", "temp": 81.5}, {"temp": 72}, {"temp": 56}, {"temp": 41}]}},
        "services": [{"name": "database", "running": true, "enabled": true, "pid": 812, "cpu": 3.5, "mem": 12},
                     {"name": "mailer", "running": "true", "enabled": "true"}],
        "docker": {"containers": [{"state": "running"}, {"state": "Running"}, {"state": "exited"}]},
        "processes": {"total": 210, "running": 3, "sleeping": 206, "blocked": 1, "top_cpu": [
            {"pid": 812, "name": "database", "user": "db", "cpu": 63.2, "mem": 12, "state": "R"},
            {"pid": 90, "name": "<b>api</b>", "user": "shop", "cpu": 21, "mem": 4.5, "state": "S"},
            {"state": "Z"}]}
    })")
        .object();
}
