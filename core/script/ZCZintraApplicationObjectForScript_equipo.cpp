/*
 * Answers what scripts ask about the computer: paths, files, drives, static tables, languages,
 * printers and cameras, with a few small tools such as waiting and hashing. What needs windows
 * goes through EnLaInterfaz or tests ConVentanas, so a program without them gets an empty answer
 * or no effect. The calls that act on a path given by the script ask PuedeTocar or PuedeSaberDe
 * first, or hand it to CopiaFicheroScript. The drives are state kept for each thread: loadDrives
 * fills the list, and drivesCount and driveAt read it afterwards on that same thread.
 */
#include "core/kinds/TablaEstaticaItem.h"
#include "core/model/ZCImagen.h"
#include "core/process/FicherosDeRun.h"
#include "core/process/ZCProcesador.h"
#include "core/script/ParaQml.h"
#include "core/script/ZCZintraApplicationObjectForScript.h"
#include "core/script/ZSysInfo.h"
#include "core/script/files/FicherosScript.h"
#include "core/script/files/ZFileInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Hilos.h"
#include "core/values/Lectura.h"
#include "core/values/StripHtml.h"

#include <QApplication>
#include <QCryptographicHash>
#include <QCursor>
#include <QDir>
#include <QElapsedTimer>
#include <QHostInfo>
#include <QPrinterInfo>
#include <QStandardPaths>
#include <QWidget>
#include <QtMultimedia/QCameraInfo>

#include <memory>
#include <vector>

// What scripts ask theApp about the computer, and what needs no session with a server.

using AppScript = ZCZintraApplicationObjectForScript;

namespace {

/// The program, when it has windows.
QApplication* ConVentanas() { return qobject_cast<QApplication*>(QCoreApplication::instance()); }

/// On the thread of the user interface, at once or when it gets to it. Nothing in a program without windows.
template<class F>
void EnLaInterfaz(F haz)
{
    // On the program's own thread the function runs before invokeMethod returns; from another
    // thread it is queued and the caller goes on without waiting. What haz captures must therefore
    // be held by value, as a reference to a local could be gone by then.
    if (QApplication* programa = ConVentanas())
        QMetaObject::invokeMethod(programa, haz);
}

/// What scripts have in their hands, and change.
struct EquipoDelHilo
{
    EquipoDelHilo()
    {
        EsDeCpp(&sistema);
        sistema.InitBasica();
    }
    static EquipoDelHilo& Este()
    {
        // Built on the first use in each thread and destroyed when that thread ends, so threads
        // need no lock between them. The pointers that sysInfo and driveAt hand out last no longer
        // than the thread.
        static thread_local EquipoDelHilo equipo;
        return equipo;
    }
    // A plain member, so its life is that of the struct and no script may delete it.
    ZSysInfo sistema;
    // Held by pointer so that each ZFileInfo keeps its address while the vector grows.
    std::vector<std::unique_ptr<ZFileInfo>> unidades;
};

} // namespace

QString AppScript::exeName() const { return QCoreApplication::applicationName(); }

void AppScript::beep() const
{
    EnLaInterfaz([] { QApplication::beep(); });
}

void AppScript::wait(int nMiliSegs) const
{
    if (nMiliSegs < 1)
        return;
    // Uses a monotonic clock where the platform has one, so a change of the system time neither
    // stretches nor cuts the wait. With 250 the condition is false at 249 ms and true at 250.
    QElapsedTimer reloj;
    reloj.start();
    ZCProcesador::EsperaHasta([&] { return reloj.elapsed() >= nMiliSegs; }, tr("que pase el tiempo pedido"));
}

void AppScript::processEvents() const
{
    // Clicks and keys stay queued meanwhile, so the user cannot start something else in the middle
    // of the script. On other threads this does nothing.
    if (isGuiThread())
        DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents);
}

QString AppScript::stripHtml(const QString& szHtml) const
{
    QString texto;
    StripHtml(szHtml, texto);
    return texto;
}

QString AppScript::calcHash(const QString& szCadena, const QVariant& nBits) const
{
    bool esNumero = false;
    // The number is a position in Qt's enumeration and not a digest length: 4 chooses SHA-256,
    // while 256 is past the last entry and gives the empty text, as does a value that is no
    // number.
    const uint cual = nBits.toUInt(&esNumero);
    // Qt's names for 7 to 10 mean other digests today; the numbers have stayed.
    if (!esNumero || cual > QCryptographicHash::RealSha3_512)
        return {};
    const auto algoritmo = QCryptographicHash::Algorithm(cual);
    // The digest is taken over Latin-1 bytes, so a text with accents gives another result than its
    // UTF-8 form would. MD5, with 16 bytes, comes out as 32 upper-case hexadecimal digits.
    return QString::fromLatin1(QCryptographicHash::hash(szCadena.toLatin1(), algoritmo).toHex().toUpper());
}

void AppScript::setOverrideCursor(int nCursor) const
{
    // Bitmap and custom cursors lie above LastCursor and need an image, so they are left out with
    // the rest of the numbers out of range. Qt stacks these cursors: each one set needs its own
    // restoreOverrideCursor.
    if (nCursor >= 0 && nCursor <= Qt::LastCursor)
        EnLaInterfaz([nCursor] { QApplication::setOverrideCursor(Qt::CursorShape(nCursor)); });
}

void AppScript::restoreOverrideCursor() const
{
    EnLaInterfaz([] { QApplication::restoreOverrideCursor(); });
}

QObject* AppScript::sysInfo() const { return &EquipoDelHilo::Este().sistema; }
QString AppScript::sysMachineName() const { return QHostInfo::localHostName(); }

// Static tables

static const ZCMapObjeto* ItemDeTablaEstatica(const QString& ref, int n)
{
    // A negative position skips the search and gives null, which the callers turn into an empty
    // text or a null image.
    const ZCMapObjeto* tabla = n < 0 ? nullptr : GetEstibador()->GetObjeto(moTablaEstatica, ref);
    return tabla ? tabla->GetObjetoEn(moTablaEstaticaItem, n) : nullptr;
}

int AppScript::staticTableItemCount(const QString& szIdRefTable) const
{
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTablaEstatica, szIdRefTable);
    return tabla ? tabla->GetNumeroObjetos(moTablaEstaticaItem) : 0;
}

QString AppScript::staticTableItemId(const QString& szIdRefTable, int nItemIndex) const
{
    const ZCMapObjeto* item = ItemDeTablaEstatica(szIdRefTable, nItemIndex);
    return item ? item->GetIdentificador().GetTexto() : QString();
}

QString AppScript::staticTableItemName(const QString& szIdRefTable, int nItemIndex) const
{
    const ZCMapObjeto* item = ItemDeTablaEstatica(szIdRefTable, nItemIndex);
    return item ? item->GetNombres().GetCurrentString(true) : QString();
}

QString AppScript::staticTableItemName(const QString& szIdRefTable, int nItemIndex, int nLenguaje, int nPais) const
{
    const ZCMapObjeto* item = ItemDeTablaEstatica(szIdRefTable, nItemIndex);
    return item ? item->GetNombres().GetString(nLenguaje, nPais) : QString();
}

QObject* AppScript::staticTableItemImage(const QString& szIdRefTable, int nItemIndex) const
{
    const ZCMapObjeto* item = ItemDeTablaEstatica(szIdRefTable, nItemIndex);
    // The cast is needed because scripts receive a plain QObject*, which cannot be const.
    return item ? const_cast<ZCImagen*>(GetImagenDibujoTablaEstaticaItem(item)) : nullptr;
}

// Files

QString AppScript::currentPath() const { return QDir::currentPath(); }
// The permission is asked first, so a refused path changes nothing. The directory belongs to the
// whole process: changing it moves the relative paths of every thread.
bool AppScript::setCurrentPath(const QString& szPath) const { return PuedeTocar(szPath) && QDir::setCurrent(szPath); }
QString AppScript::homePath() const { return QDir::homePath(); }
QString AppScript::rootPath() const { return QDir::rootPath(); }
QString AppScript::tempPath() const { return QDir::tempPath(); }

QStringList AppScript::getPaths(int nPath) const
{
    // The number is cast straight to Qt's enumeration, so the constants offered to scripts must
    // keep Qt's values.
    return nPath >= DesktopPath && nPath <= AppDataPath
               ? QStandardPaths::standardLocations(QStandardPaths::StandardLocation(nPath))
               : QStringList();
}

QString AppScript::applicationDirPath() const { return QCoreApplication::applicationDirPath(); }
QString AppScript::applicationFilePath() const { return QCoreApplication::applicationFilePath(); }
QString AppScript::cleanPath(const QString& szPath) const { return QDir::cleanPath(szPath); }

bool AppScript::loadDrives() const
{
    auto& unidades = EquipoDelHilo::Este().unidades;
    // This destroys the drives of the previous call, and with them what driveAt returned on this
    // thread. Positions count just the drives that pass PuedeTocar.
    unidades.clear();
    for (const QFileInfo& unidad : QDir::drives())
        if (PuedeTocar(unidad.filePath())) {
            unidades.push_back(std::make_unique<ZFileInfo>(unidad));
            EsDeCpp(unidades.back().get());
        }
    return !unidades.empty();
}

uint AppScript::drivesCount() const { return uint(EquipoDelHilo::Este().unidades.size()); }

QObject* AppScript::driveAt(int nIndex) const
{
    // With two drives loaded, 0 and 1 give an object, and -1 and 2 give null. Before loadDrives
    // the count is 0, so every position gives null.
    return nIndex >= 0 && uint(nIndex) < drivesCount() ? EquipoDelHilo::Este().unidades[std::size_t(nIndex)].get()
                                                       : nullptr;
}

bool AppScript::copyFile(const QString& szFileName, const QString& szNewName) const
{
    return CopiaFicheroScript(szFileName, szNewName);
}

bool AppScript::existsFile(const QString& szFileName) const
{
    // A path the script may not ask about answers false, the same as a file that is not there.
    return PuedeSaberDe(szFileName) && QFile::exists(szFileName);
}

bool AppScript::linkFile(const QString& szFileName, const QString& szLinkName) const
{
    return AnotaSi(PuedeTocar(szFileName) && PuedeTocar(szLinkName) && QFile::link(szFileName, szLinkName));
}

bool AppScript::removeFile(const QString& szFileName) const
{
    // Building the QFile only stores the name; nothing on disk is touched before PuedeTocar
    // agrees.
    QFile fichero(szFileName);
    return PuedeTocar(szFileName) && FicherosDeRun::Borra(fichero);
}

bool AppScript::renameFile(const QString& szFileName, const QString& szNewName) const
{
    // Both names need permission. QFile::rename does not overwrite, so an existing target gives
    // false, and AnotaSi receives the failures too.
    return AnotaSi(PuedeTocar(szFileName) && PuedeTocar(szNewName) && QFile::rename(szFileName, szNewName));
}

// Languages

static QString ParteIso(const QLocale& locale, int n) { return locale.name().section(QLatin1Char('_'), n, n); }
// The current functions read this shared locale. The sys functions build QLocale(), the program's
// default, which is the system's unless setDefault has changed it.
static const QLocale& LocaleActual() { return ZCStringsMapIdiomas::m_localeCurrent; }

int AppScript::currentLanguageCode() const { return LocaleActual().language(); }
QString AppScript::currentLanguageName() const { return QLocale::languageToString(LocaleActual().language()); }
// The locale's name is cut at the underscore: es_ES gives es as part 0 and ES as part 1. The C
// locale has no underscore, so its country part is empty.
QString AppScript::currentLanguageIsoCode() const { return ParteIso(LocaleActual(), 0); }
int AppScript::currentCountryCode() const { return LocaleActual().country(); }
QString AppScript::currentCountryName() const { return QLocale::countryToString(LocaleActual().country()); }
QString AppScript::currentCountryIsoCode() const { return ParteIso(LocaleActual(), 1); }
QString AppScript::currentDecimalPoint() const { return LocaleActual().decimalPoint(); }
int AppScript::sysLanguageCode() const { return QLocale().language(); }
QString AppScript::sysLanguageName() const { return QLocale::languageToString(QLocale().language()); }
QString AppScript::sysLanguageIsoCode() const { return ParteIso(QLocale(), 0); }
int AppScript::sysCountryCode() const { return QLocale().country(); }
QString AppScript::sysCountryName() const { return QLocale::countryToString(QLocale().country()); }
QString AppScript::sysCountryIsoCode() const { return ParteIso(QLocale(), 1); }
QString AppScript::sysDecimalPoint() const { return QLocale().decimalPoint(); }

// Printers and cameras

QStringList AppScript::availablePrinters() const
{
    // Called before Qt is asked, here and in defaultPrinter; supportedPaperSizes gets it by
    // calling this method.
    BuscaServidorImpresion();
    return ConVentanas() ? QPrinterInfo::availablePrinterNames() : QStringList();
}

QString AppScript::defaultPrinter() const
{
    BuscaServidorImpresion();
    return ConVentanas() ? QPrinterInfo::defaultPrinterName() : QString();
}

QVariantList AppScript::supportedPaperSizes(const QString& szPrinterName) const
{
    QVariantList tamanos;
    // Covers an unknown printer and a program without windows, whose list is empty.
    if (!availablePrinters().contains(szPrinterName))
        return tamanos;
    // Several sizes may share one identifier, so each is kept once, in the printer's order: A4,
    // Custom, Custom gives two numbers.
    for (const QPageSize& hoja : QPrinterInfo::printerInfo(szPrinterName).supportedPageSizes())
        if (!tamanos.contains(int(hoja.id())))
            tamanos += int(hoja.id());
    return tamanos;
}

// Names and descriptions both walk this list, so equal positions in the two answers mean the same
// camera while none is plugged in or removed.
static QList<QCameraInfo> Camaras() { return ConVentanas() ? QCameraInfo::availableCameras() : QList<QCameraInfo>(); }

QStringList AppScript::availableCameras() const
{
    QStringList nombres;
    for (const QCameraInfo& camara : Camaras())
        nombres += camara.deviceName();
    return nombres;
}

QString AppScript::defaultCamera() const
{
    return ConVentanas() ? QCameraInfo::defaultCamera().deviceName() : QString();
}

QStringList AppScript::availableCameraDescriptions() const
{
    QStringList descripciones;
    for (const QCameraInfo& camara : Camaras())
        descripciones += camara.description();
    return descripciones;
}

QString AppScript::defaultCameraDescription() const
{
    return ConVentanas() ? QCameraInfo::defaultCamera().description() : QString();
}

QObject* AppScript::focusDataView() const
{
    // Widgets may only be asked for on the interface thread. From the one with the focus the
    // search climbs through its parents and compares class names, so this file needs no header of
    // ZCPVControl.
    QWidget* widget = isGuiThread() && ConVentanas() ? QApplication::focusWidget() : nullptr;
    while (widget && !widget->inherits("ZCPVControl"))
        widget = widget->parentWidget();
    return widget;
}
