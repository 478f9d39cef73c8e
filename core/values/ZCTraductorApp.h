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
    void SetPathFicherosIdiomas(const QString& szPath) { m_ruta = szPath; }

    /// Registers a library; its texts change with the next `SetCurrentLocale`.
    void AddLibreria(ELibreria libreria);
    void AddLibrerias(const QList<ELibreria>& librerias);
    /// Registers translation files of the program's own, named `nombre`_language_country.qm. With `buscaIdiomas`
    /// the languages for which there is such a file join the available ones.
    void AddFicheroIdiomas(const QString& nombre, bool buscaIdiomas);
    void AddFicherosIdiomas(const QStringList& nombres, bool buscaIdiomas);
    void BorraMapFicherosIdiomas();

    /// True when the platform's texts are available in that language; only then it becomes the current one.
    bool SetCurrentLocale(const QLocale& locale);
    const QLocale& GetCurrentLocale() const { return m_locale; }

    const QList<QLocale>& GetIdiomasDisponibles() const { return m_idiomas; }
    void SetIdiomasDisponibles(const QList<QLocale>& idiomas) { m_idiomas = idiomas; }

private:
    bool Carga(const QString& nombre, QTranslator& traductor, const QLocale& locale) const;

    QString m_ruta;
    std::map<QString, std::unique_ptr<QTranslator>> m_traductores;
    QLocale m_locale;
    QList<QLocale> m_idiomas = {QLocale(QLocale::Spanish), QLocale(QLocale::English)};
};
