/*
 * Fills in a record of the running machine, streams it, and answers questions about platform and
 * system codes from constant tables. InitBasica() stores what Qt, the memory query and the
 * GetSystem methods report; Init() adds the network interfaces, whose list stays empty until then.
 * The static methods need no record: a platform and a group number lead through grupos to a run of
 * consecutive codes and the code for the whole group, names come from nombresSO, and PerteneceA()
 * tests a code against the ranges in ambitos. The numbers in ePlatformSO therefore matter, and the
 * tables must change together with that enumeration.
 */
#include "core/script/ZSysInfo.h"

#include "core/values/MemInfo.h"

#include <QCoreApplication>
#include <QDataStream>
#include <QScriptEngine>
#include <QSysInfo>

#include <algorithm>

namespace {

struct NombreSO
{
    ZSysInfo::ePlatformSO so;
    const char* nombre;
};
// GetSOString() searches this row by row, so the order is free. OsUnknow, OsAllWindowsBased and
// OsAllMacBased have no row; GetSOStringSelection() words those itself. QT_TRANSLATE_NOOP just
// marks the text for the translation tools, and TraduceSistema() translates it at lookup, in the
// language in use then.
const NombreSO nombresSO[] = {
    {ZSysInfo::OsWin31, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows 3.x")},
    {ZSysInfo::OsWin95, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows 95")},
    {ZSysInfo::OsWin98, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows 98")},
    {ZSysInfo::OsWinMe, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows Millenium")},
    {ZSysInfo::OsDosBased, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows basado en MS-DOS")},
    {ZSysInfo::OsWinNT, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows NT")},
    {ZSysInfo::OsWin2000, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows 2000")},
    {ZSysInfo::OsWinXP, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows XP")},
    {ZSysInfo::OsWin2003, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows 2003")},
    {ZSysInfo::OsWinVista, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows Vista")},
    {ZSysInfo::OsWin7, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows 7")},
    {ZSysInfo::OsWin8, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows 8")},
    {ZSysInfo::OsWin81, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows 8.1")},
    {ZSysInfo::OsNTBased, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows basado en núcleo NT")},
    {ZSysInfo::OsWinCE, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows CE")},
    {ZSysInfo::OsWinCENET, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows CE .NET")},
    {ZSysInfo::OsWinCE5, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows CE 5.x")},
    {ZSysInfo::OsWinCE6, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows CE 6.x")},
    {ZSysInfo::OsCEBased, QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows basado en núleo CE")},
    {ZSysInfo::OsMacOS9_0, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 9.x")},
    {ZSysInfo::OsMacOS10_0, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.0 (Cheetah)")},
    {ZSysInfo::OsMacOS10_1, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.1 (Puma)")},
    {ZSysInfo::OsMacOS10_2, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.2 (Jaguar)")},
    {ZSysInfo::OsMacOS10_3, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.3 (Panther)")},
    {ZSysInfo::OsMacOS10_4, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.4 (Tiger)")},
    {ZSysInfo::OsMacOS10_5, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.5 (Leopard)")},
    {ZSysInfo::OsMacOS10_6, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.6 (Snow Leopard)")},
    {ZSysInfo::OsMacOS10_7, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.7 (Lion)")},
    {ZSysInfo::OsMacOS10_8, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.8 (Mountain Lion)")},
    {ZSysInfo::OsMacOS10_9, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.9 (Mavericks)")},
    {ZSysInfo::OsMacOS10_10, QT_TRANSLATE_NOOP("ZSysInfo", "OS X 10.10 (Yosemite)")},
    {ZSysInfo::OsMacBased, QT_TRANSLATE_NOOP("ZSysInfo", "Basado en OS X")},
    {ZSysInfo::OsEmbeddedLinux, QT_TRANSLATE_NOOP("ZSysInfo", "Embedded Linux")},
    {ZSysInfo::OsAIX, QT_TRANSLATE_NOOP("ZSysInfo", "Aix")},
    {ZSysInfo::OsBSD4, QT_TRANSLATE_NOOP("ZSysInfo", "BSD 4.4")},
    {ZSysInfo::OsUNIXWARE, QT_TRANSLATE_NOOP("ZSysInfo", "Unixware7, OpenUnix 8")},
    {ZSysInfo::OsBSDI, QT_TRANSLATE_NOOP("ZSysInfo", "BSD")},
    {ZSysInfo::OsCYGWIN, QT_TRANSLATE_NOOP("ZSysInfo", "Cygwin")},
    {ZSysInfo::OsDGUX, QT_TRANSLATE_NOOP("ZSysInfo", "DG/UX")},
    {ZSysInfo::OsDYNIX, QT_TRANSLATE_NOOP("ZSysInfo", "Dynix/ptx")},
    {ZSysInfo::OsFREEBSD, QT_TRANSLATE_NOOP("ZSysInfo", "FreeBSD")},
    {ZSysInfo::OsHPUX, QT_TRANSLATE_NOOP("ZSysInfo", "HP-UX")},
    {ZSysInfo::OsHURD, QT_TRANSLATE_NOOP("ZSysInfo", "GNU Hurd")},
    {ZSysInfo::OsIRIX, QT_TRANSLATE_NOOP("ZSysInfo", "SGI Irix")},
    {ZSysInfo::OsLINUX, QT_TRANSLATE_NOOP("ZSysInfo", "Linux")},
    {ZSysInfo::OsLYNX, QT_TRANSLATE_NOOP("ZSysInfo", "LynxOS")},
    {ZSysInfo::OsNETBSD, QT_TRANSLATE_NOOP("ZSysInfo", "NetBSD")},
    {ZSysInfo::OsOS2, QT_TRANSLATE_NOOP("ZSysInfo", "OS2")},
    {ZSysInfo::OsOPENBSD, QT_TRANSLATE_NOOP("ZSysInfo", "OpenBSD")},
    {ZSysInfo::OsOS2EMX, QT_TRANSLATE_NOOP("ZSysInfo", "XFree - OS/2")},
    {ZSysInfo::OsOSF, QT_TRANSLATE_NOOP("ZSysInfo", "HP Tru64")},
    {ZSysInfo::OsQNX6, QT_TRANSLATE_NOOP("ZSysInfo", "QNX RTP 6.1")},
    {ZSysInfo::OsQNX, QT_TRANSLATE_NOOP("ZSysInfo", "QNX")},
    {ZSysInfo::OsRELIANT, QT_TRANSLATE_NOOP("ZSysInfo", "Relian Unix")},
    {ZSysInfo::OsSCO, QT_TRANSLATE_NOOP("ZSysInfo", "SCO OpenServer 5")},
    {ZSysInfo::OsSOLARIS, QT_TRANSLATE_NOOP("ZSysInfo", "Sun Solaris")},
    {ZSysInfo::OsULTRIX, QT_TRANSLATE_NOOP("ZSysInfo", "Dec Ultrix")},
    {ZSysInfo::OsUNIX, QT_TRANSLATE_NOOP("ZSysInfo", "Unix BDS/SYSV")},
    {ZSysInfo::OsX11Based, QT_TRANSLATE_NOOP("ZSysInfo", "Sistema basado en X11")},
    {ZSysInfo::OsMacIOS, QT_TRANSLATE_NOOP("ZSysInfo", "iOS")},
    {ZSysInfo::OsMacIOS_4_3, QT_TRANSLATE_NOOP("ZSysInfo", "iOS 4.3")},
    {ZSysInfo::OsMacIOS_5_0, QT_TRANSLATE_NOOP("ZSysInfo", "iOS 5.0")},
    {ZSysInfo::OsMacIOS_5_1, QT_TRANSLATE_NOOP("ZSysInfo", "iOS 5.1")},
    {ZSysInfo::OsMacIOS_6_0, QT_TRANSLATE_NOOP("ZSysInfo", "iOS 6.0")},
    {ZSysInfo::OsMacIOS_6_1, QT_TRANSLATE_NOOP("ZSysInfo", "iOS 6.1")},
    {ZSysInfo::OsMacIOS_7_0, QT_TRANSLATE_NOOP("ZSysInfo", "iOS 7.0")},
    {ZSysInfo::OsMacIOS_7_1, QT_TRANSLATE_NOOP("ZSysInfo", "iOS 7.1")},
    {ZSysInfo::OsMacIOS_8_0, QT_TRANSLATE_NOOP("ZSysInfo", "iOS 8.0")},
    {ZSysInfo::OsMacIOSBased, QT_TRANSLATE_NOOP("ZSysInfo", "Basado en iOS")},
};

/// A group of systems of a platform.
struct GrupoSistema
{
    ZSysInfo::ePlatform plataforma;
    int grupo; ///< -1 for a platform without groups
    // GetSOSPlatform() counts from primero up to ultimo, so the codes between them must be
    // consecutive in ePlatformSO. The generico code lies outside that run, except for Embedded
    // Linux, where the three are the same.
    ZSysInfo::ePlatformSO primero, ultimo, generico;
    // Null in the rows whose grupo is -1, so it must be checked before it is translated.
    const char* nombre;
};
// Group numbers run from 0 without gaps within a platform, which keeps them in step with
// GetNumeroGruposPlatform(): Windows has 0 to 2 and a count of 3. The OS X run starts at
// OsMacOS10_3, so earlier versions have a name but are not listed.
const GrupoSistema grupos[] = {
    {ZSysInfo::PlatformMacOS, 0, ZSysInfo::OsMacOS10_3, ZSysInfo::OsMacOS10_10, ZSysInfo::OsMacBased,
     QT_TRANSLATE_NOOP("ZSysInfo", "OS X Based")},
    {ZSysInfo::PlatformMacOS, 1, ZSysInfo::OsMacIOS, ZSysInfo::OsMacIOS_8_0, ZSysInfo::OsMacIOSBased,
     QT_TRANSLATE_NOOP("ZSysInfo", "iOS Based")},
    {ZSysInfo::PlatformWindows, 0, ZSysInfo::OsWin31, ZSysInfo::OsWinMe, ZSysInfo::OsDosBased,
     QT_TRANSLATE_NOOP("ZSysInfo", "MS-DOS based")},
    {ZSysInfo::PlatformWindows, 1, ZSysInfo::OsWinNT, ZSysInfo::OsWin81, ZSysInfo::OsNTBased,
     QT_TRANSLATE_NOOP("ZSysInfo", "NT Based")},
    {ZSysInfo::PlatformWindows, 2, ZSysInfo::OsWinCE, ZSysInfo::OsWinCE6, ZSysInfo::OsCEBased,
     QT_TRANSLATE_NOOP("ZSysInfo", "CE Based")},
    {ZSysInfo::PlatformX11, -1, ZSysInfo::OsAIX, ZSysInfo::OsUNIX, ZSysInfo::OsX11Based, nullptr},
    {ZSysInfo::PlatformEmbeddedLinux, -1, ZSysInfo::OsEmbeddedLinux, ZSysInfo::OsEmbeddedLinux,
     ZSysInfo::OsEmbeddedLinux, nullptr},
};

// A row with grupo -1 matches whatever number is asked, so X11 gives the same row for group 0, 7
// or -1. Asking -1 for PlatformMacOS or PlatformWindows matches none of their numbered rows and
// gives null, on which GetPlatformSOGenerico() relies.
const GrupoSistema* BuscaGrupo(ZSysInfo::ePlatform plataforma, int grupo)
{
    const auto* const fin = std::end(grupos);
    const auto* const fila = std::find_if(std::begin(grupos), fin, [&](const GrupoSistema& g) {
        return g.plataforma == plataforma && (g.grupo == grupo || g.grupo == -1);
    });
    return fila == fin ? nullptr : fila;
}

/// What the codes for many systems cover.
struct Ambito
{
    ZSysInfo::ePlatformSO contenedor;
    // Both ends belong to the range. The ranges span the gaps in ePlatformSO: a new system
    // numbered 108, after OsWin81, would fall under OsNTBased without a change here, but its run
    // in grupos would have to be lengthened.
    int primero, ultimo;
};
const Ambito ambitos[] = {
    {ZSysInfo::OsAllWindowsBased, 1, 299}, {ZSysInfo::OsDosBased, 1, 99},       {ZSysInfo::OsNTBased, 100, 199},
    {ZSysInfo::OsCEBased, 200, 299},       {ZSysInfo::OsAllMacBased, 304, 699}, {ZSysInfo::OsMacBased, 304, 399},
    {ZSysInfo::OsX11Based, 500, 599},      {ZSysInfo::OsMacIOSBased, 600, 699},
};

QString TraduceSistema(const char* texto) { return QCoreApplication::translate("ZSysInfo", texto); }

unsigned int ParteVersion(const QString& version, int pos)
{
    return version.split(QLatin1Char('.')).value(pos).toUInt();
}

} // namespace

bool ZSysInfo::LoadBinary(QDataStream& stream)
{
    if (!ZCObjeto::LoadBinary(stream))
        return false;
    // The enumerations travel as qint32, so their size in the stream does not depend on the
    // compiler. Their numbers are part of the format: renumbering one changes the meaning of
    // records already written.
    qint32 plataforma = PlatformUnknow, so = OsUnknow, endian = 0;
    stream >> m_versionQt >> m_versionZintra >> plataforma >> so >> m_bits >> endian >> m_memoria;
    m_plataforma = ePlatform(plataforma);
    m_so = ePlatformSO(so);
    m_endian = Endian(endian);
    // The status is looked at after the members have been assigned, so a stream that ends early
    // gives false and leaves the record partly overwritten. When the base class fails, the fields
    // of this class keep their values.
    return stream.status() == QDataStream::Ok;
}

void ZSysInfo::SaveBinary(QDataStream& stream) const
{
    ZCObjeto::SaveBinary(stream);
    // The order and the widths must stay those that LoadBinary() reads, after the part of the base
    // class.
    stream << m_versionQt << m_versionZintra << qint32(m_plataforma) << qint32(m_so) << m_bits << qint32(m_endian)
           << m_memoria;
}

// Leaves the interface list as it was, which spares callers that do not need it the query to the
// system.
void ZSysInfo::InitBasica()
{
    m_endian = QSysInfo::ByteOrder == QSysInfo::LittleEndian ? LittleEndian : BigEndian;
    m_versionQt = QString::fromLatin1(qVersion());
    m_versionZintra = QStringLiteral("20.1.0.1");
    // This is the word size of the build, 32 or 64, which fits a qint8, and not that of the
    // processor: a 32-bit program on a 64-bit system stores 32.
    m_bits = qint8(QSysInfo::WordSize);
    m_plataforma = GetSystemPlatform();
    m_so = GetSystemSO();
    m_memoria = GetSizeMemoriaTotal();
    m_cpu = QSysInfo::currentCpuArchitecture();
}

void ZSysInfo::Init()
{
    InitBasica();
    loadNetworkInterfaces();
}

// The answer is fixed when the program is built, not detected: X11 here, with OsLINUX from
// GetX11Platform(), and OsUnknow for the Mac and Windows questions.
ZSysInfo::ePlatform ZSysInfo::GetSystemPlatform() const { return PlatformX11; }

ZSysInfo::ePlatformSO ZSysInfo::GetSystemSO() const { return GetX11Platform(); }

ZSysInfo::ePlatformSO ZSysInfo::GetMacPlatform() const { return OsUnknow; }

ZSysInfo::ePlatformSO ZSysInfo::GetWindowsPlatform() const { return OsUnknow; }

ZSysInfo::ePlatformSO ZSysInfo::GetX11Platform() const { return OsLINUX; }

ZSysInfo::ePlatformSO ZSysInfo::GetSOMac(int versionMac)
{
    // Qt numbers these versions in sequence, as ePlatformSO does from OsMacOS9_0, so the distance
    // carries over: MV_10_4 is 5 after MV_9, and 300 + 5 is OsMacOS10_4.
    if (versionMac >= QSysInfo::MV_9 && versionMac <= QSysInfo::MV_10_10)
        return ePlatformSO(OsMacOS9_0 + versionMac - QSysInfo::MV_9);
    // Qt's iOS values are not consecutive, so the position in this list is used instead. It must
    // follow the order of the enumeration from OsMacIOS: MV_IOS_7_0 is at position 6, and 600 + 6
    // is OsMacIOS_7_0. A value found in neither place becomes OsMacBased.
    const int versionesIOS[] = {QSysInfo::MV_IOS,     QSysInfo::MV_IOS_4_3, QSysInfo::MV_IOS_5_0,
                                QSysInfo::MV_IOS_5_1, QSysInfo::MV_IOS_6_0, QSysInfo::MV_IOS_6_1,
                                QSysInfo::MV_IOS_7_0, QSysInfo::MV_IOS_7_1, QSysInfo::MV_IOS_8_0};
    const auto* const version = std::find(std::begin(versionesIOS), std::end(versionesIOS), versionMac);
    return version == std::end(versionesIOS) ? OsMacBased : ePlatformSO(OsMacIOS + (version - versionesIOS));
}

unsigned int ZSysInfo::GetZintraVersionPos(unsigned char pos) const { return ParteVersion(m_versionZintra, pos); }

unsigned int ZSysInfo::GetQtVersionPos(unsigned char pos) const { return ParteVersion(m_versionQt, pos); }

QString ZSysInfo::GetPlatformString(ePlatform plataforma)
{
    switch (plataforma) {
    case PlatformMacOS: return TraduceSistema(QT_TRANSLATE_NOOP("ZSysInfo", "OS X"));
    case PlatformWindows: return TraduceSistema(QT_TRANSLATE_NOOP("ZSysInfo", "Microsoft Windows"));
    case PlatformX11: return TraduceSistema(QT_TRANSLATE_NOOP("ZSysInfo", "X11"));
    case PlatformEmbeddedLinux: return TraduceSistema(QT_TRANSLATE_NOOP("ZSysInfo", "Embedded Linux"));
    default: return TraduceSistema(QT_TRANSLATE_NOOP("ZSysInfo", "Plataforma desconocida"));
    }
}

// Rows with grupo -1 are left out, so the count is 2 for PlatformMacOS, 3 for PlatformWindows and
// 0 for X11 and Embedded Linux.
int ZSysInfo::GetNumeroGruposPlatform(ePlatform plataforma)
{
    return int(std::count_if(std::begin(grupos), std::end(grupos),
                             [&](const GrupoSistema& g) { return g.plataforma == plataforma && g.grupo >= 0; }));
}

QString ZSysInfo::GetPlatformGroupString(ePlatform plataforma, int grupo)
{
    const GrupoSistema* const fila = BuscaGrupo(plataforma, grupo);
    // The text for an unknown group also serves platforms without groups, whose row exists but has
    // no name.
    return TraduceSistema(fila && fila->nombre ? fila->nombre
                                               : QT_TRANSLATE_NOOP("ZSysInfo", "Subplataforma desconocida"));
}

// The list is emptied first, so an unknown platform or group gives an empty list and not the
// caller's old content. Windows with group 0 gives 1, 2, 3, 4, and with generico also 99,
// OsDosBased, at the end.
void ZSysInfo::GetSOSPlatform(ePlatform plataforma, int grupo, QList<ePlatformSO>& sistemas, bool generico)
{
    sistemas.clear();
    const GrupoSistema* const fila = BuscaGrupo(plataforma, grupo);
    if (!fila)
        return;
    for (int n = fila->primero; n <= fila->ultimo; ++n)
        sistemas.append(ePlatformSO(n));
    // For Embedded Linux the generic code is the single system itself, and the second test keeps
    // it from being listed twice.
    if (generico && fila->generico != fila->primero)
        sistemas.append(fila->generico);
}

ZSysInfo::ePlatformSO ZSysInfo::GetPlatformSOGenerico(ePlatform plataforma, int grupo)
{
    if (const GrupoSistema* const fila = BuscaGrupo(plataforma, grupo))
        return fila->generico;
    // Reached when no row matches. For the two platforms with numbered groups that is group -1,
    // but also a number they lack, such as 5 for Windows, which gives OsAllWindowsBased.
    return plataforma == PlatformMacOS ? OsAllMacBased : plataforma == PlatformWindows ? OsAllWindowsBased : OsUnknow;
}

QString ZSysInfo::GetSOString(ePlatformSO so)
{
    for (const NombreSO& nombre : nombresSO)
        if (nombre.so == so)
            return TraduceSistema(nombre.nombre);
    return TraduceSistema(QT_TRANSLATE_NOOP("ZSysInfo", "Sistema desconocido"));
}

// As a choice, OsUnknow means no restriction, as PerteneceA() takes it, whereas GetSOString()
// calls the same code an unknown system. The two "All" codes borrow the name of their platform.
QString ZSysInfo::GetSOStringSelection(ePlatformSO so)
{
    switch (so) {
    case OsAllMacBased: return GetPlatformString(PlatformMacOS);
    case OsAllWindowsBased: return GetPlatformString(PlatformWindows);
    case OsUnknow: return TraduceSistema(QT_TRANSLATE_NOOP("ZSysInfo", "Todas las plataformas"));
    default: return GetSOString(so);
    }
}

void ZSysInfo::GetMimeSourceIcos(ePlatform plataforma, QString& ruta)
{
    const char* const iconos[] = {"macos", "windows", "x11", "embeddedlinux"};
    // The names in iconos stand in the order of ePlatform, and PlatformCount must equal their
    // number. PlatformX11 is 2 and gives ":/Resources/pf_x11_m.png"; PlatformUnknow, -1, has to be
    // caught before it is used as an index.
    const bool conocida = plataforma >= 0 && plataforma < PlatformCount;
    ruta = QStringLiteral(":/Resources/pf_%1_m.png").arg(QLatin1String(conocida ? iconos[plataforma] : "unknow"));
}

// OsWin7 is 105, so OsNTBased with 100 to 199 covers it and OsDosBased with 1 to 99 does not. A
// container without a row in ambitos is a single system and covers itself. OsUnknow as the
// container covers any code.
bool ZSysInfo::PerteneceA(ePlatformSO contenedor, ePlatformSO so)
{
    if (contenedor == OsUnknow)
        return true;
    for (const Ambito& ambito : ambitos)
        if (ambito.contenedor == contenedor)
            return so >= ambito.primero && so <= ambito.ultimo;
    return contenedor == so;
}

// Takes a snapshot and replaces the previous one. An index got before the call may mean another
// interface afterwards, or none.
void ZSysInfo::loadNetworkInterfaces()
{
    m_interfaces = QNetworkInterface::allInterfaces();
    // remove_if() moves the kept interfaces to the front in their old order, and erase() cuts off
    // the rest, so the indexes scripts use run without gaps from 0 to getNumNetworkInterfaces() -
    // 1.
    m_interfaces.erase(std::remove_if(m_interfaces.begin(), m_interfaces.end(),
                                      [](const QNetworkInterface& interfaz) {
                                          return !interfaz.isValid() ||
                                                 interfaz.flags() & QNetworkInterface::IsLoopBack;
                                      }),
                       m_interfaces.end());
}

// Out of range the list gives an invalid interface, without name, address or flags.
QString ZSysInfo::getNetworkInterfaceName(int nInterface) const
{
    return m_interfaces.value(nInterface).humanReadableName();
}

QString ZSysInfo::getNetworkInterfaceMac(int nInterface) const
{
    return m_interfaces.value(nInterface).hardwareAddress();
}

bool ZSysInfo::getNetworkInterfaceIsUp(int nInterface) const
{
    // Tells the state at the time of the last loadNetworkInterfaces(); a cable pulled since then
    // does not show until it is called again.
    return m_interfaces.value(nInterface).flags() & QNetworkInterface::IsUp;
}

// Offers the class itself, so that scripts can write ZSysInfo.PlatformX11; no record is created or
// handed over here.
void registerZSysInfoClass(QScriptEngine* engine)
{
    engine->globalObject().setProperty(QStringLiteral("ZSysInfo"), engine->newQMetaObject(&ZSysInfo::staticMetaObject));
}
