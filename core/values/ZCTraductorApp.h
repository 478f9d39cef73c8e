#pragma once

#include <QLocale>
#include <QString>
#include <QTranslator>

#include <map>
#include <memory>

/// Switches the language of all libraries of a program at once. It keeps a translator for each registered library and
/// the list of languages that the program offers. Lives on the GUI thread.
class ZCTraductorApp
{
public:
    /// The libraries that have translation files of their own.
    enum ELibreria {
        QtBase,
        QtScript,
        QtDeclarative,
        QtXmlPatterns,
        RejillaAvanzada,
        Informes,
        ZCLBasica,
        ZCLGui,
        ZCLGuiMap,
        ZCLRun,
        ZCLServer,
        ZCLClientAdmin,
        ZCLClientRunGui
    };

    virtual ~ZCTraductorApp() = default;

    /// The folder of the translation files. Those compiled into the program are the second choice.
    void SetPathFicherosIdiomas(const QString& szPath) { m_szPath = szPath; }

    /// Registers a library; its texts change with the next `SetCurrentLocale`.
    void AddLibreria(ELibreria nLibreria);
    void AddLibrerias(const QList<ELibreria>& aLibrerias);
    /// Registers translation files of the program's own, named `szNombre`_language_country.qm. With `bBuscaIdiomas`
    /// the languages for which there is such a file join the available ones.
    void AddFicheroIdiomas(const QString& szNombre, bool bBuscaIdiomas);
    void AddFicherosIdiomas(const QStringList& aNombres, bool bBuscaIdiomas);
    void BorraMapFicherosIdiomas();

    /// True when the platform's texts are available in that language; only then it becomes the current one.
    bool SetCurrentLocale(const QLocale& locale);
    const QLocale& GetCurrentLocale() const { return m_locale; }

    const QList<QLocale>& GetIdiomasDisponibles() const { return m_aIdiomas; }
    void SetIdiomasDisponibles(const QList<QLocale>& aIdiomas) { m_aIdiomas = aIdiomas; }

private:
    bool Carga(const QString& szNombre, QTranslator& traductor, const QLocale& locale) const;

    QString m_szPath;
    std::map<QString, std::unique_ptr<QTranslator>> m_mpTraductores;
    QLocale m_locale;
    QList<QLocale> m_aIdiomas = {QLocale(QLocale::Spanish), QLocale(QLocale::English)};
};
