#include "basegui/app/ZCApplication.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/app/ZCSettings.h"
#include "basegui/drawing/ZCEstilo.h"

#include <QAbstractScrollArea>
#include <QApplication>
#include <QDialog>
#include <QEvent>
#include <QFontMetrics>
#include <QLabel>
#include <QLayout>
#include <QMessageBox>
#include <QProxyStyle>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>
#include <QStyleFactory>

#include <memory>

namespace {
ZCApplication* g_application = nullptr;
const char* const g_keyEstilo = "Estilo";

/// A style of the desktop, but for one click that opens: people make two, and the second would press what lies there
/// then. And the wheel is for what lies around a list to choose from.
class EstiloDeEscritorio : public QProxyStyle
{
public:
    explicit EstiloDeEscritorio(QStyle* estilo) : QProxyStyle(estilo) { setObjectName(estilo->objectName()); }
    int styleHint(StyleHint hint, const QStyleOption* opcion, const QWidget* widget,
                  QStyleHintReturn* respuesta) const override
    {
        const bool no = hint == SH_ItemView_ActivateItemOnSingleClick || hint == SH_ComboBox_AllowWheelScrolling;
        return no ? 0 : QProxyStyle::styleHint(hint, opcion, widget, respuesta);
    }
};

/// Whether the program has the colours that Qt gives where no desktop says otherwise.
bool SinColoresDeEscritorio()
{
    const std::unique_ptr<QStyle> fusion(QStyleFactory::create(QStringLiteral("Fusion")));
    const QPalette deQt = fusion->standardPalette();
    const QPalette actual = QApplication::palette();
    for (const auto role : {QPalette::Window, QPalette::Base, QPalette::Text, QPalette::Highlight}) {
        if (actual.color(role) != deQt.color(role))
            return false;
    }
    return true;
}

/// The buttons of a message stay on the screen: a text that has no room above them is scrolled.
void DesplazaTexto(QMessageBox& mensaje)
{
    auto* texto = mensaje.findChild<QLabel*>(QStringLiteral("qt_msgbox_label"), Qt::FindDirectChildrenOnly);
    if (!texto || !mensaje.layout())
        return;
    constexpr double conMarco = 0.9;
    const QSize sitio = mensaje.screen()->availableSize() * conMarco;
    const int alrededor = mensaje.layout()->sizeHint().height() - texto->sizeHint().height();
    const int ancho = qMin(texto->sizeHint().width(), sitio.width() / 2);
    texto->setWordWrap(true);
    if (texto->heightForWidth(ancho) + alrededor <= sitio.height())
        return;
    auto* marco = new QScrollArea(&mensaje);
    marco->setFrameShape(QFrame::NoFrame);
    marco->setWidgetResizable(true);
    marco->setMinimumSize(ancho + marco->verticalScrollBar()->sizeHint().width(), sitio.height() - alrededor);
    delete mensaje.layout()->replaceWidget(texto, marco);
    marco->setWidget(texto);
    marco->show(); // or the message gets its place on the screen without it
}
} // namespace

ZCApplication* GetApplication() { return g_application; }

ZCApplication::ZCApplication(const QString& nombre)
    : m_nombre(nombre), m_nombreEstiloSistema(QApplication::style()->objectName())
{
    g_application = this;
    PonEstilo(m_nombreEstiloSistema);
    qApp->installEventFilter(this);
    CallaTextosOcultos();
}

ZCApplication::~ZCApplication()
{
    if (g_application == this)
        g_application = nullptr;
}

/// No dialog is narrower than its title, nor a message higher than the screen. Who clicks on the name of a field writes
/// in it, and who turns the wheel over a list to choose from or a number goes on writing where he was.
bool ZCApplication::eventFilter(QObject* objeto, QEvent* evento)
{
    auto* campo = evento->type() == QEvent::Polish ? qobject_cast<QWidget*>(objeto) : nullptr;
    if (campo && campo->focusPolicy() == Qt::WheelFocus && !qobject_cast<QAbstractScrollArea*>(campo))
        campo->setFocusPolicy(Qt::StrongFocus);
    const auto* rotulo = evento->type() == QEvent::MouseButtonPress ? qobject_cast<QLabel*>(objeto) : nullptr;
    QWidget* nombrado = rotulo ? rotulo->buddy() : nullptr;
    if (nombrado && !nombrado->isAncestorOf(QApplication::focusWidget()) && !nombrado->hasFocus())
        nombrado->setFocus(Qt::TabFocusReason);
    constexpr int iconoYBotones = 100;
    auto* dialogo = evento->type() == QEvent::Show ? qobject_cast<QDialog*>(objeto) : nullptr;
    if (dialogo && dialogo->isWindow() && !evento->spontaneous()) {
        const QFontMetrics letra(QApplication::font("QMdiSubWindowTitleBar"));
        const int ancho = letra.horizontalAdvance(dialogo->windowTitle()) + iconoYBotones;
        dialogo->setMinimumWidth(qBound(dialogo->minimumWidth(), ancho, dialogo->maximumWidth()));
        if (auto* mensaje = qobject_cast<QMessageBox*>(dialogo))
            DesplazaTexto(*mensaje);
    }
    return QObject::eventFilter(objeto, evento);
}

QColor ZCApplication::GetColorApp(EColorApp color) const
{
    switch (color) {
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
    const QString estilo = ZCSettings().value(g_keyEstilo).toString();
    if (!estilo.isEmpty())
        SetCurrentEstilo(estilo, true);
}

void ZCApplication::SaveSettings()
{
    ZCSettings settings;
    if (m_estiloSistema) {
        settings.remove(g_keyEstilo);
    } else if (m_recordarEstilo) {
        QString estilo;
        GetNombreCurrentEstilo(estilo);
        settings.setValue(g_keyEstilo, estilo);
    }
}

bool ZCApplication::PonEstilo(const QString& estilo)
{
    // Fusion is what Qt falls back to where the desktop has no style of its own.
    const bool fusion = estilo.compare(QLatin1String("fusion"), Qt::CaseInsensitive) == 0;
    QStyle* style = fusion ? new ZCEstilo : QStyleFactory::create(estilo);
    if (!style)
        return false;
    QApplication::setStyle(fusion ? style : new EstiloDeEscritorio(style));
    if (fusion && SinColoresDeEscritorio())
        QApplication::setPalette(style->standardPalette());
    return true;
}

bool ZCApplication::SetCurrentEstilo(const QString& estilo, bool recordar)
{
    if (!PonEstilo(estilo))
        return false;
    m_estiloSistema = false;
    m_recordarEstilo = recordar;
    if (recordar)
        SaveSettings();
    emit estiloChanged();
    return true;
}

bool ZCApplication::SetCurrentEstiloSistema(bool recordar)
{
    if (!PonEstilo(m_nombreEstiloSistema))
        return false;
    m_estiloSistema = true;
    if (recordar)
        SaveSettings();
    emit estiloChanged();
    return true;
}

void ZCApplication::GetNombreCurrentEstilo(QString& estilo) const
{
    estilo = QApplication::style()->objectName();
    const QStringList estilos = QStyleFactory::keys();
    for (const QString& nombre : estilos) {
        if (nombre.compare(estilo, Qt::CaseInsensitive) == 0)
            estilo = nombre;
    }
}

QString ZCApplication::GetTextoEstiloSistema() const { return tr("Estilo del sistema"); }

bool ZCApplication::CheckArg(const QString& opcion, const QString& arg, QString& valor)
{
    if (!arg.startsWith(opcion))
        return false;
    valor = arg.mid(opcion.size());
    if (valor.isNull())
        valor = QStringLiteral("");
    return true;
}
