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
    const auto* const fin = _apszLibreriaFicheroIdioma + ZCTraductorApp::ZCLBasica;
    return std::find(_apszLibreriaFicheroIdioma, fin, nombre) != fin;
}

void ZCTraductorApp::AddLibreria(ELibreria nLibreria)
{
    if (nLibreria >= 0 && nLibreria < int(std::size(_apszLibreriaFicheroIdioma)))
        AddFicheroIdiomas(QString::fromLatin1(_apszLibreriaFicheroIdioma[nLibreria]), false);
}

void ZCTraductorApp::AddLibrerias(const QList<ELibreria>& aLibrerias)
{
    for (const ELibreria nLibreria : aLibrerias)
        AddLibreria(nLibreria);
}

void ZCTraductorApp::AddFicheroIdiomas(const QString& nombre, bool bBuscaIdiomas)
{
    m_mpTraductores[nombre] = std::make_unique<QTranslator>();
    if (!bBuscaIdiomas)
        return;
    for (QString idioma : QDir(m_szPath).entryList({nombre + QLatin1String("*.qm")}, QDir::Files, QDir::Unsorted)) {
        idioma.remove(nombre + QLatin1Char('_')).remove(QLatin1String(".qm"));
        const QLocale locale(idioma);
        if (!m_aIdiomas.contains(locale))
            m_aIdiomas.append(locale);
    }
}

void ZCTraductorApp::AddFicherosIdiomas(const QStringList& aNombres, bool bBuscaIdiomas)
{
    for (const QString& nombre : aNombres)
        AddFicheroIdiomas(nombre, bBuscaIdiomas);
}

void ZCTraductorApp::BorraMapFicherosIdiomas() { m_mpTraductores.clear(); }

bool ZCTraductorApp::SetCurrentLocale(const QLocale& locale)
{
    const bool bSoloExternos = std::all_of(m_mpTraductores.begin(), m_mpTraductores.end(),
                                           [](const auto& entrada) { return EsComponenteExterno(entrada.first); });
    bool bOk = !m_mpTraductores.empty();
    for (const auto& [nombre, traductor] : m_mpTraductores) {
        QCoreApplication::removeTranslator(traductor.get());
        const bool bExterno = EsComponenteExterno(nombre);
        const bool bEnSuIdioma =
            locale.language() == QLocale::Spanish || (bExterno && locale.language() == QLocale::English);
        if (Carga(nombre, *traductor, locale) || bEnSuIdioma)
            QCoreApplication::installTranslator(traductor.get());
        else if (!bExterno || bSoloExternos)
            bOk = false;
    }
    if (bOk)
        m_locale = locale;
    return bOk;
}

bool ZCTraductorApp::Carga(const QString& nombre, QTranslator& traductor, const QLocale& locale) const
{
    const QString fichero =
        nombre + (nombre.endsWith(QLatin1Char('/')) ? QString() : QStringLiteral("_")) + locale.name().toLower();
    // Qt's own texts may lie where the system keeps them.
    return traductor.load(fichero, m_szPath) || traductor.load(QLatin1String(":/Resources/") + fichero) ||
           traductor.load(fichero, QLibraryInfo::location(QLibraryInfo::TranslationsPath));
}
