#pragma once

#include "core/values/ZCDato.h"

#include <QDateTime>
#include <QObject>
#include <QStringList>
#include <QVariant>

#include <functional>

class ZCDatosProceso;
class ZCIdentificadorRef;
class ZCMapObjeto;
class ZCProcesador;
class ZCTabladir;
class ZCZatpMail;
class ZCZintraRegisterListObjectForScript;
class ZRegister;

/// The program, as every script sees it under the name theApp. What depends on the kind of program is left to those
/// that derive it. Objects of projects are named by the alias of their box and their identifier, with "/" between. What
/// is not there is empty, 0 or false, and nothing is told.
class ZCZintraApplicationObjectForScript : public QObject
{
    Q_OBJECT
public:
    /// As Qt's printing numbers them.
    enum PaperSize {
        A4,
        B5,
        Letter,
        Legal,
        Executive,
        A0,
        A1,
        A2,
        A3,
        A5,
        A6,
        A7,
        A8,
        A9,
        B0,
        B1,
        B10,
        B2,
        B3,
        B4,
        B6,
        B7,
        B8,
        B9,
        C5E,
        Comm10E,
        DLE,
        Folio,
        Ledger,
        Tabloid,
        Custom
    };
    Q_ENUM(PaperSize)
    enum Algorithm { Md4, Md5, Sha1, Sha2_224, Sha2_256, Sha2_384, Sha2_512, Sha3_224, Sha3_256, Sha3_384, Sha3_512 };
    Q_ENUM(Algorithm)
    /// As QStandardPaths numbers them.
    enum Path {
        DesktopPath,
        DocumentsPath,
        FontsPath,
        ApplicationsPath,
        MusicPath,
        MoviesPath,
        PicturesPath,
        TempPath,
        HomePath,
        DataPath,
        CachePath,
        GenericDataPath,
        RuntimePath,
        ConfigPath,
        DownloadPath,
        GenericCachePath,
        GenericConfigPath,
        AppDataPath,
        AppLocalDataPath = DataPath
    };
    Q_ENUM(Path)

    explicit ZCZintraApplicationObjectForScript(QObject* padre = nullptr) : QObject(padre) {}

    // For who runs objects without a run of its own. What they hand over is the caller's.
    virtual ZCProcesador* CrearProcesadorSinOrigen() = 0;
    virtual ZCProcesador* EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador, bool& aceptado) = 0;

public slots:
    QString exeName() const;
    void beep() const;
    /// Milliseconds. It ends with the run, and when the user gives it up.
    void wait(int nMiliSegs) const;
    /// What the user does has to wait. Nothing happens away from the GUI thread.
    void processEvents() const;
    QString stripHtml(const QString& szHtml) const;
    /// In capital hexadecimal digits, of the Latin-1 text; `nBits` is an Algorithm.
    /// Nothing when the algorithm is none, such as a constant that does not exist.
    QString calcHash(const QString& szCadena, const QVariant& nBits) const;
    void setOverrideCursor(int nCursor) const;
    void restoreOverrideCursor() const;
    /// Always the same one, for each thread
    QObject* sysInfo() const;
    QString sysMachineName() const;

    // Static tables. Items count from 0, in their own order.
    int staticTableItemCount(const QString& szIdRefTable) const;
    QString staticTableItemId(const QString& szIdRefTable, int nItemIndex) const;
    QString staticTableItemName(const QString& szIdRefTable, int nItemIndex) const;
    QString staticTableItemName(const QString& szIdRefTable, int nItemIndex, int nLenguaje, int nPais) const;
    /// The project's own
    virtual QObject* staticTableItemImage(const QString& szIdRefTable, int nItemIndex) const;

    // Files of the computer
    QString currentPath() const;
    virtual bool setCurrentPath(const QString& szPath) const;
    QString homePath() const;
    QString rootPath() const;
    QString tempPath() const;
    QStringList getPaths(int nPath) const;
    QString applicationDirPath() const;
    QString applicationFilePath() const;
    QString cleanPath(const QString& szPath) const;
    /// Each thread has its own. Drives that were handed out before are gone.
    bool loadDrives() const;
    uint drivesCount() const;
    QObject* driveAt(int nIndex) const;
    bool copyFile(const QString& szFileName, const QString& szNewName) const;
    bool existsFile(const QString& szFileName) const;
    bool linkFile(const QString& szFileName, const QString& szLinkName) const;
    bool removeFile(const QString& szFileName) const;
    bool renameFile(const QString& szFileName, const QString& szNewName) const;

    // The language in which the texts of projects are shown, and that of the computer
    int currentLanguageCode() const;
    QString currentLanguageName() const;
    QString currentLanguageIsoCode() const;
    int currentCountryCode() const;
    QString currentCountryName() const;
    QString currentCountryIsoCode() const;
    QString currentDecimalPoint() const;
    int sysLanguageCode() const;
    QString sysLanguageName() const;
    QString sysLanguageIsoCode() const;
    int sysCountryCode() const;
    QString sysCountryName() const;
    QString sysCountryIsoCode() const;
    QString sysDecimalPoint() const;

    QStringList availablePrinters() const;
    QString defaultPrinter() const;
    /// PaperSize numbers, each once
    QVariantList supportedPaperSizes(const QString& szPrinterName) const;
    QStringList availableCameras() const;
    QString defaultCamera() const;
    QStringList availableCameraDescriptions() const;
    QString defaultCameraDescription() const;

    /// The view in which the user works; null without one.
    QObject* focusDataView() const;

    virtual QObject* mainProjectInfo() = 0;
    virtual QObject* projectInfo(const QString& szAlias);

    // Global variables, and their elements when they are arrays
    QString globalVarToString(const QString& szIdRefVar) { return Global(szIdRefVar).GetTextoConSiglo(); }
    double globalVarToDouble(const QString& szIdRefVar) { return Global(szIdRefVar).GetValor().toDouble(); }
    qlonglong globalVarToInt(const QString& szIdRefVar) { return Global(szIdRefVar).GetValor().toInt64(); }
    virtual bool globalVarToBool(const QString& szIdRefVar) { return Global(szIdRefVar).GetValor().toInt32(); }
    QDateTime globalVarToDateTime(const QString& szIdRefVar) { return Global(szIdRefVar).GetTiempo(); }
    QDate globalVarToDate(const QString& szIdRefVar) { return Global(szIdRefVar).GetFecha(); }
    QTime globalVarToTime(const QString& szIdRefVar) { return Global(szIdRefVar).GetHora(); }
    bool isGlobalVarEmpty(const QString& szIdRefVar) { return Global(szIdRefVar).IsEmpty(); }
    void setGlobalVar(const QString& szIdRefVar, const QVariant& var);
    virtual int globalVarArraySize(const QString& szIdRefVar) = 0;
    QString globalVarArrayToString(const QString& szIdRefVar, int n)
    {
        return Elemento(szIdRefVar, n).GetTextoConSiglo();
    }
    double globalVarArrayToDouble(const QString& szIdRefVar, int n)
    {
        return Elemento(szIdRefVar, n).GetValor().toDouble();
    }
    qlonglong globalVarArrayToInt(const QString& szIdRefVar, int n)
    {
        return Elemento(szIdRefVar, n).GetValor().toInt64();
    }
    virtual bool globalVarArrayToBool(const QString& szIdRefVar, int n)
    {
        return Elemento(szIdRefVar, n).GetValor().toInt32();
    }
    QDateTime globalVarArrayToDateTime(const QString& szIdRefVar, int n) { return Elemento(szIdRefVar, n).GetTiempo(); }
    QDate globalVarArrayToDate(const QString& szIdRefVar, int n) { return Elemento(szIdRefVar, n).GetFecha(); }
    QTime globalVarArrayToTime(const QString& szIdRefVar, int n) { return Elemento(szIdRefVar, n).GetHora(); }
    bool isGlobalVarArrayEmpty(const QString& szIdRefVar, int n) { return Elemento(szIdRefVar, n).IsEmpty(); }
    void setGlobalVarArray(const QString& szIdRefVar, int nSubindex, const QVariant& var);

    virtual QString userName() const = 0;
    virtual bool isAdministrator() const = 0;
    virtual QString clientCachePath() const = 0;
    /// In the current language
    QString constant(const QString& szIdRef);
    /// By the numbers of QLocale
    QString constant(const QString& szIdRef, int nLenguaje, int nPais = 0);

    virtual bool regenIndexes(const QString& szIdRefTabla, bool bProgressDialog) = 0;
    virtual bool regenDataArea(const QString& szIdRefTabla, bool bProgressDialog) = 0;
    virtual bool regenComplexIndex(const QString& szIdRefIdxComplejo, bool bProgressDialog) = 0;

    // Baskets, and records or lists of their table
    bool getBasket(const QString& szIdRefCesta, ZCZintraRegisterListObjectForScript* pZRL);
    bool setBasket(const QString& szIdRefCesta, ZCZintraRegisterListObjectForScript* pZRL);
    void appendToBasket(const QString& szIdRefCesta, ZRegister* pZR);
    void appendToBasket(const QString& szIdRefCesta, ZCZintraRegisterListObjectForScript* pZRL);
    void removeFromBasket(const QString& szIdRefCesta, ZRegister* pZR);
    void removeFromBasket(const QString& szIdRefCesta, ZCZintraRegisterListObjectForScript* pZRL);
    void appendToBasket(const QString&, void*) {}   ///< null
    void removeFromBasket(const QString&, void*) {} ///< null

    virtual void printReport(ZCZintraRegisterListObjectForScript*, const QString& /*szIdRefReport*/,
                             const QString& /*szIdRefLogicPrinter*/ = QString())
    {
    }
    virtual void printReportToPrinter(ZCZintraRegisterListObjectForScript*, const QString& /*szIdRefReport*/,
                                      const QString& /*szPrinterName*/, bool /*bHighRes*/ = false)
    {
    }
    virtual void printReportToFile(ZCZintraRegisterListObjectForScript*, const QString& /*szIdRefReport*/,
                                   const QString& /*szPath*/)
    {
    }

    // Internal mail
    void sendUserMessage(const QString& szUser, const QString& szAsunto, const QString& szMsg);
    void sendUserWarning(const QString& szUser, const QString& szAsunto, const QString& szMsg);
    void sendUserAlert(const QString& szUser, const QString& szAsunto, const QString& szMsg);
    /// What has come and was not read yet; it stays so.
    QString getUserMessages();

    // Null or empty away from the GUI thread
    virtual QObject* screen() { return nullptr; }
    virtual bool setStyle(const QString& /*szStyleName*/) { return false; }
    virtual QString style() const { return {}; }
    virtual QStringList styles() const { return {}; }

    /// Null for a connection in clear.
    virtual QObject* sslInfo() const { return nullptr; }

protected:
    /// The element of an array by its index, any other variable with -1. False when there is none.
    virtual bool LeeGlobal(const ZCIdentificadorRef&, int indice, ZCDato&) = 0;
    virtual void EscribeGlobal(const ZCIdentificadorRef&, int indice, const ZCDato&) = 0;
    /// Does something where the program has its data. False when that fails.
    virtual bool ConDatos(const std::function<bool(ZCDatosProceso&)>&) = 0;
    /// From the user to the addressee that it names.
    virtual void Manda(const ZCZatpMail&) = 0;
    virtual QList<ZCZatpMail> GetSinLeer() = 0;
    /// Before the computer is asked for printers, so that no print server that is away holds the window.
    virtual void BuscaServidorImpresion() const {}

private:
    ZCDato Lee(const QString& ref, int indice);
    ZCDato Global(const QString& ref) { return Lee(ref, -1); }
    ZCDato Elemento(const QString& ref, int indice) { return indice < 0 ? ZCDato(QString()) : Lee(ref, indice); }
    bool CambiaCesta(const QString& ref, const ZCMapObjeto* tabla, const std::function<void(ZCTabladir&)>& cambia);
    void Escribe(quint8 tipo, const QString& usuario, const QString& asunto, const QString& texto);
};
