#pragma once

#include "core/values/ZCObjeto.h"

#include <QList>
#include <QNetworkInterface>
#include <QString>

class QScriptEngine;

/// The machine and the build on which a program runs. Every login carries one to the server, scripts ask the one of
/// theApp, and its tables name the platforms and systems to which something of a project applies.
class ZSysInfo : public ZCObjeto
{
    Q_OBJECT
public:
    enum Endian : int { BigEndian, LittleEndian };
    Q_ENUM(Endian)

    enum ePlatform : int {
        PlatformUnknow = -1,
        PlatformMacOS,
        PlatformWindows,
        PlatformX11,
        PlatformEmbeddedLinux,
        PlatformCount
    };
    Q_ENUM(ePlatform)

    /// Operating systems. The names that end in "Based" stand for a whole family, those with "All" for several.
    enum ePlatformSO : int {
        OsUnknow = -1,
        OsAllWindowsBased = 0,
        OsWin31,
        OsWin95,
        OsWin98,
        OsWinMe,
        OsDosBased = 99,
        OsWinNT,
        OsWin2000,
        OsWinXP,
        OsWin2003,
        OsWinVista,
        OsWin7,
        OsWin8,
        OsWin81,
        OsNTBased = 199,
        OsWinCE,
        OsWinCENET,
        OsWinCE5,
        OsWinCE6,
        OsCEBased = 299,
        OsMacOS9_0,
        OsMacOS10_0,
        OsMacOS10_1,
        OsMacOS10_2,
        OsMacOS10_3,
        OsMacOS10_4,
        OsMacOS10_5,
        OsMacOS10_6,
        OsMacOS10_7,
        OsMacOS10_8,
        OsMacOS10_9,
        OsMacOS10_10,
        OsAllMacBased = 398,
        OsMacBased,
        OsEmbeddedLinux,
        OsAIX = 500,
        OsBSD4,
        OsUNIXWARE,
        OsBSDI,
        OsCYGWIN,
        OsDGUX,
        OsDYNIX,
        OsFREEBSD,
        OsHPUX,
        OsHURD,
        OsIRIX,
        OsLINUX,
        OsLYNX,
        OsNETBSD,
        OsOS2,
        OsOPENBSD,
        OsOS2EMX,
        OsOSF,
        OsQNX6,
        OsQNX,
        OsRELIANT,
        OsSCO,
        OsSOLARIS,
        OsULTRIX,
        OsUNIX,
        OsX11Based = 599,
        OsMacIOS,
        OsMacIOS_4_3,
        OsMacIOS_5_0,
        OsMacIOS_5_1,
        OsMacIOS_6_0,
        OsMacIOS_6_1,
        OsMacIOS_7_0,
        OsMacIOS_7_1,
        OsMacIOS_8_0,
        OsMacIOSBased = 699
    };
    Q_ENUM(ePlatformSO)

    ZSysInfo() = default;
    ZSysInfo(const ZSysInfo&) = default;
    ZSysInfo& operator=(const ZSysInfo&) = default;

    /// The network interfaces and the processor's architecture are not streamed.
    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    /// Describes this machine; `Init` also looks up the network interfaces.
    void InitBasica();
    void Init();

    /// Of this machine, whatever the record holds.
    ePlatform GetSystemPlatform() const;
    ePlatformSO GetSystemSO() const;
    ePlatformSO GetMacPlatform() const;
    ePlatformSO GetWindowsPlatform() const;
    ePlatformSO GetX11Platform() const;
    /// The code for a value of `QSysInfo::MacVersion`.
    static ePlatformSO GetSOMac(int versionMac);

    /// A part of a version text, from 0; 0 when there is no such part.
    unsigned int GetZintraVersionPos(unsigned char pos) const;
    unsigned int GetQtVersionPos(unsigned char pos) const;

    static QString GetPlatformString(ePlatform plataforma);
    static int GetNumeroGruposPlatform(ePlatform plataforma);
    static QString GetPlatformGroupString(ePlatform plataforma, int grupo);
    /// The systems of a group, with `generico` also the code that stands for all of them.
    static void GetSOSPlatform(ePlatform plataforma, int grupo, QList<ePlatformSO>& sistemas, bool generico);
    /// The code for a whole group, or for a whole platform with group -1.
    static ePlatformSO GetPlatformSOGenerico(ePlatform plataforma, int grupo);
    static QString GetSOString(ePlatformSO so);
    /// The same for a chosen code, which may also stand for every platform.
    static QString GetSOStringSelection(ePlatformSO so);
    static void GetMimeSourceIcos(ePlatform plataforma, QString& ruta);
    /// Whether the code `contenedor`, of one system or of many, covers the system `so`.
    static bool PerteneceA(ePlatformSO contenedor, ePlatformSO so);

public slots:
    QString getZintraVersion() const { return m_versionZintra; }
    quint8 getZintraMajorVersion() const { return quint8(GetZintraVersionPos(0)); }
    quint8 getZintraMinorVersion() const { return quint8(GetZintraVersionPos(1)); }
    quint8 getZintraRevision() const { return quint8(GetZintraVersionPos(2)); }
    quint32 getZintraBuild() const { return GetZintraVersionPos(3); }
    QString getQtVersion() const { return m_versionQt; }
    quint8 getQtMajorVersion() const { return quint8(GetQtVersionPos(0)); }
    quint8 getQtMinorVersion() const { return quint8(GetQtVersionPos(1)); }
    quint8 getQtRevision() const { return quint8(GetQtVersionPos(2)); }
    int getByteOrder() const { return m_endian; }
    quint8 getPlatformBits() const { return quint8(m_bits); }
    ZSysInfo::ePlatform getPlatform() const { return m_plataforma; }
    ZSysInfo::ePlatformSO getOs() const { return m_so; }
    QString getOsString() const { return GetSOString(m_so); }
    qint64 getTotalMemory() const { return m_memoria; }
    qint64 getTotalMemoryMB() const { return m_memoria / 1048576; }
    /// The interfaces that are valid and not the loopback.
    void loadNetworkInterfaces();
    int getNumNetworkInterfaces() const { return m_interfaces.size(); }
    QString getNetworkInterfaceName(int nInterface) const;
    QString getNetworkInterfaceMac(int nInterface) const;
    bool getNetworkInterfaceIsUp(int nInterface) const;
    QString getCPUArquitecture() const { return m_cpu; }

private:
    Endian m_endian = BigEndian;
    ePlatform m_plataforma = PlatformUnknow;
    ePlatformSO m_so = OsUnknow;
    QString m_versionQt;
    QString m_versionZintra;
    qint64 m_memoria = 0;
    qint8 m_bits = 0;
    QList<QNetworkInterface> m_interfaces;
    QString m_cpu;
};

/// Gives an engine the global `ZSysInfo`, with the enumerations.
void registerZSysInfoClass(QScriptEngine* engine);
