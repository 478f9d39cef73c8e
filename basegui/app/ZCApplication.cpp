#include "basegui/app/ZCApplication.h"

#include "basegui/app/ZCSettings.h"
#include "basegui/drawing/ZCEstilo.h"

#include <QApplication>
#include <QStyleFactory>

#include <memory>

namespace {
ZCApplication* g_pApplication = nullptr;
const char* const g_szKeyEstilo = "Estilo";

/// Whether the program has the colours that Qt gives where no desktop says otherwise.
bool SinColoresDeEscritorio()
{
    const std::unique_ptr<QStyle> pFusion(QStyleFactory::create(QStringLiteral("Fusion")));
    const QPalette deQt = pFusion->standardPalette();
    const QPalette actual = QApplication::palette();
    for (const auto eRole : {QPalette::Window, QPalette::Base, QPalette::Text, QPalette::Highlight}) {
        if (actual.color(eRole) != deQt.color(eRole))
            return false;
    }
    return true;
}
} // namespace

ZCApplication* GetApplication() { return g_pApplication; }

ZCApplication::ZCApplication(const QString& szNombre)
    : m_szNombre(szNombre), m_szEstiloSistema(QApplication::style()->objectName())
{
    g_pApplication = this;
    PonEstilo(m_szEstiloSistema);
}

ZCApplication::~ZCApplication()
{
    if (g_pApplication == this)
        g_pApplication = nullptr;
}

QColor ZCApplication::GetColorApp(EColorApp eColor) const
{
    switch (eColor) {
    case ColorCabecera: return QColor(38, 70, 101);
    case ColorCabeceraTexto: return Qt::white;
    case ColorAcento: return QColor(42, 130, 196);
    case ColorSelector: return QColor(43, 53, 64);
    case ColorSelectorTexto: return QColor(214, 221, 228);
    case ColorSelectorActual: return QColor(42, 130, 196);
    case ColorSelectorActualTexto: return Qt::white;
    }
    return QColor();
}

void ZCApplication::LoadSettings()
{
    const QString szEstilo = ZCSettings().value(g_szKeyEstilo).toString();
    if (!szEstilo.isEmpty())
        SetCurrentEstilo(szEstilo, true);
}

void ZCApplication::SaveSettings()
{
    ZCSettings settings;
    if (m_bEstiloSistema) {
        settings.remove(g_szKeyEstilo);
    } else if (m_bRecordarEstilo) {
        QString szEstilo;
        GetNombreCurrentEstilo(szEstilo);
        settings.setValue(g_szKeyEstilo, szEstilo);
    }
}

bool ZCApplication::PonEstilo(const QString& szEstilo)
{
    // Fusion is what Qt falls back to where the desktop has no style of its own.
    const bool bFusion = szEstilo.compare(QLatin1String("fusion"), Qt::CaseInsensitive) == 0;
    QStyle* pStyle = bFusion ? new ZCEstilo : QStyleFactory::create(szEstilo);
    if (!pStyle)
        return false;
    QApplication::setStyle(pStyle);
    if (bFusion && SinColoresDeEscritorio())
        QApplication::setPalette(pStyle->standardPalette());
    return true;
}

bool ZCApplication::SetCurrentEstilo(const QString& szEstilo, bool bRecordar)
{
    if (!PonEstilo(szEstilo))
        return false;
    m_bEstiloSistema = false;
    m_bRecordarEstilo = bRecordar;
    if (bRecordar)
        SaveSettings();
    emit estiloChanged();
    return true;
}

bool ZCApplication::SetCurrentEstiloSistema(bool bRecordar)
{
    if (!PonEstilo(m_szEstiloSistema))
        return false;
    m_bEstiloSistema = true;
    if (bRecordar)
        SaveSettings();
    emit estiloChanged();
    return true;
}

void ZCApplication::GetNombreCurrentEstilo(QString& szEstilo) const
{
    szEstilo = QApplication::style()->objectName();
    const QStringList aszEstilos = QStyleFactory::keys();
    for (const QString& szNombre : aszEstilos) {
        if (szNombre.compare(szEstilo, Qt::CaseInsensitive) == 0)
            szEstilo = szNombre;
    }
}

QString ZCApplication::GetTextoEstiloSistema() const { return tr("Estilo del sistema"); }

bool ZCApplication::CheckArg(const QString& szSwitch, const QString& szArg, QString& szValor)
{
    if (!szArg.startsWith(szSwitch))
        return false;
    szValor = szArg.mid(szSwitch.size());
    if (szValor.isNull())
        szValor = QStringLiteral("");
    return true;
}
