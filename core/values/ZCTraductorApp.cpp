/*
 * Registers translation files by base name and loads them together for a chosen language. All ways
 * of adding end in AddFicheroIdiomas, which puts an empty translator into m_traductores;
 * SetCurrentLocale later fills and installs them. The folder in m_ruta has to be set before that,
 * and also before languages are searched for.
 */
#include "core/values/ZCTraductorApp.h"

#include <QCoreApplication>
#include <QDir>
#include <QLibraryInfo>

#include <algorithm>
#include <iterator>

/// The base names of the translation files, by `ELibreria`. A name that ends in "/" is a folder.
static const char* const _apszLibreriaFicheroIdioma[] = {
    "qtbase", "qtscript",  "qtdeclarative", "qtxmlpatterns", "translations/grid/", "ncreport",        "ZCLBasica",
    "ZCLGui", "ZCLGuiMap", "ZCLRun",        "ZCLServer",     "ZCLClientAdmin",     "ZCLClientRunGui",
};

/// Texts of outside components: English is their own language, and they do not decide on a switch of the platform's.
static bool EsComponenteExterno(const QString& nombre)
{
    // Whatever stands before ZCLBasica in the table counts as external, so the table and ELibreria
    // must keep the same order.
    const auto* const fin = _apszLibreriaFicheroIdioma + ZCTraductorApp::ZCLBasica;
    return std::find(_apszLibreriaFicheroIdioma, fin, nombre) != fin;
}

void ZCTraductorApp::AddLibreria(ELibreria libreria)
{
    if (libreria >= 0 && libreria < int(std::size(_apszLibreriaFicheroIdioma)))
        AddFicheroIdiomas(QString::fromLatin1(_apszLibreriaFicheroIdioma[libreria]), false);
}

void ZCTraductorApp::AddLibrerias(const QList<ELibreria>& librerias)
{
    for (const ELibreria libreria : librerias)
        AddLibreria(libreria);
}

void ZCTraductorApp::AddFicheroIdiomas(const QString& nombre, bool buscaIdiomas)
{
    // A name registered again gets a new, empty translator. The old one is destroyed and thereby
    // leaves the application, so its texts are missing until the next SetCurrentLocale.
    m_traductores[nombre] = std::make_unique<QTranslator>();
    if (!buscaIdiomas)
        return;
    for (QString idioma : QDir(m_ruta).entryList({nombre + QLatin1String("*.qm")}, QDir::Files, QDir::Unsorted)) {
        idioma.remove(nombre + QLatin1Char('_')).remove(QLatin1String(".qm"));
        const QLocale locale(idioma);
        if (!m_idiomas.contains(locale))
            m_idiomas.append(locale);
    }
}

void ZCTraductorApp::AddFicherosIdiomas(const QStringList& nombres, bool buscaIdiomas)
{
    for (const QString& nombre : nombres)
        AddFicheroIdiomas(nombre, buscaIdiomas);
}

// Destroying the translators also takes them out of the application. The list of languages and the
// current locale stay.
void ZCTraductorApp::BorraMapFicherosIdiomas() { m_traductores.clear(); }

bool ZCTraductorApp::SetCurrentLocale(const QLocale& locale)
{
    // When nothing but external components is registered, their files decide the result, as there
    // is nothing else to judge by.
    const bool soloExternos = std::all_of(m_traductores.begin(), m_traductores.end(),
                                          [](const auto& entrada) { return EsComponenteExterno(entrada.first); });
    bool bien = !m_traductores.empty();
    for (const auto& [nombre, traductor] : m_traductores) {
        // Taken out before loading, so that a translator whose file is not found does not stay
        // installed.
        QCoreApplication::removeTranslator(traductor.get());
        const bool externo = EsComponenteExterno(nombre);
        // A missing file is no failure in these cases: with English, a missing "qtbase" is
        // accepted, a missing "ZCLGui" makes the result false.
        const bool enSuIdioma =
            locale.language() == QLocale::Spanish || (externo && locale.language() == QLocale::English);
        // Loading is tried first even then, since a file may exist for that language as well.
        if (Carga(nombre, *traductor, locale) || enSuIdioma)
            QCoreApplication::installTranslator(traductor.get());
        else if (!externo || soloExternos)
            bien = false;
    }
    if (bien)
        m_locale = locale;
    return bien;
}

bool ZCTraductorApp::Carga(const QString& nombre, QTranslator& traductor, const QLocale& locale) const
{
    // For de_DE this gives "qtbase_de_de" or, for a folder, "translations/grid/de_de". QTranslator
    // also tries shorter names, so "qtbase_de.qm" is found too.
    const QString fichero =
        nombre + (nombre.endsWith(QLatin1Char('/')) ? QString() : QStringLiteral("_")) + locale.name().toLower();
    // Qt's own texts may lie where the system keeps them.
    return traductor.load(fichero, m_ruta) || traductor.load(QLatin1String(":/Resources/") + fichero) ||
           traductor.load(fichero, QLibraryInfo::location(QLibraryInfo::TranslationsPath));
}
