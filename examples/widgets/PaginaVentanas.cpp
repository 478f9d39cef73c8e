/*
 * Builds sample windows and the page with buttons that open them. CreaDialogo and CreaAsistente
 * serve two routes: the list returned by Ventanas, where they get no parent, and the buttons,
 * where the pressed button is the parent. The wizard moves from DatosPage to FinPage through the
 * pointer set while it is created. A third button runs a simulated progress bar in the main
 * window.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/app/ZCComplexWizard.h"
#include "basegui/app/ZCDialog.h"
#include "basegui/app/ZCHeaderBox.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/app/ZCWizardPage.h"
#include "basegui/display/ZCCalendar.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZCListBoxCheck.h"
#include "basegui/editors/ZDateEdit.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTextEdit.h"

#include <QCheckBox>
#include <QFormLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QTimer>

namespace {
class DatosPage : public ZCWizardPage
{
public:
    explicit DatosPage(QWidget* wizard) : ZCWizardPage(wizard)
    {
        auto* layout = new QFormLayout(this);
        layout->setVerticalSpacing(10);
        layout->addRow(new QLabel(QStringLiteral("¿Cómo se llama la tabla?")));
        layout->addRow(QStringLiteral("&Nombre:"), m_nombre = new QLineEdit);
        layout->addRow(QStringLiteral("&Identificador:"), new QLineEdit);
        layout->addRow(QString(), new QCheckBox(QStringLiteral("Con &fecha de alta")));
        // Each change in the name announces a possible new state, so that isComplete can be asked
        // again.
        connect(m_nombre, &QLineEdit::textChanged, this, &ZCWizardPage::completeStateChanged);
    }

    // Null until CreaAsistente links the pages, so the link has to be made before the wizard asks
    // for the next page.
    ZCWizardPage* nextPage() override { return m_siguiente; }
    // Any character is enough, even a space; the identifier is not checked.
    bool isComplete() override { return !m_nombre->text().isEmpty(); }

    QLineEdit* m_nombre;
    ZCWizardPage* m_siguiente = nullptr;
};

class FinPage : public ZCWizardPage
{
public:
    explicit FinPage(QWidget* wizard) : ZCWizardPage(wizard)
    {
        auto* layout = new QVBoxLayout(this);
        layout->addWidget(new QLabel(QStringLiteral("Pulse finalizar para crear la tabla.")));
        layout->addStretch();
    }

    bool isLastPage() override { return true; }
};

ZCComplexWizard* CreaAsistente(QWidget* padre)
{
    auto* asistente = new ZCComplexWizard(padre);
    asistente->SetTextoHeaderBox(QStringLiteral("Crear una tabla"));
    auto* datos = new DatosPage(asistente);
    // Linked before setFirstPage, so the first page already knows its successor when the wizard
    // receives it.
    datos->m_siguiente = new FinPage(asistente);
    asistente->setFirstPage(datos);
    asistente->resize(460, 320);
    return asistente;
}

ZCDialog* CreaDialogo(QWidget* padre)
{
    auto* dialogo = new ZCDialog(QStringLiteral("Datos del cobro"), padre, QStringLiteral("EjemploCobro"));
    dialogo->EnableGradientHeader(QStringLiteral("Datos del cobro"), QString());
    auto* form = new QFormLayout;
    form->setVerticalSpacing(9);
    auto* editorFecha = new ZDateEdit;
    editorFecha->setCalendarPopup(true);
    editorFecha->setDate(QDate(2026, 3, 14));
    auto* importe = new ZNumberSpinBox;
    // The range goes in before the value, so that 1250 falls inside it.
    importe->setRange(0, 1e9);
    importe->SetFormatoNumerico(ZNumberSpinBox::FormatoMoneda);
    importe->setValue(1250);
    form->addRow(QStringLiteral("&Fecha:"), editorFecha);
    form->addRow(QStringLiteral("&Importe:"), importe);
    auto* notas = new ZTextEdit;
    notas->SetAceptaTextoEnriquecido(false);
    form->addRow(QStringLiteral("&Notas:"), notas);
    dialogo->AseguraMainLayout()->addLayout(form);
    dialogo->AddBotonesAceptarCancelar();
    return dialogo;
}

QWidget* VentanaDialogo() { return CreaDialogo(nullptr); }
QWidget* VentanaAsistente() { return CreaAsistente(nullptr); }

QWidget* VentanaPopup()
{
    auto* popup = new ZCEditorPopup(nullptr);
    auto* lista = new ZCListBoxCheck;
    lista->setFrameShape(QFrame::NoFrame);
    // The third argument is true for names longer than 7 bytes: "Visible" has exactly 7 and gets
    // false, the other three get true. The length counts UTF-8 bytes, so an accented letter adds
    // 2.
    for (const char* nombreEstilo : {"Visible", "Editable", "Obligatorio", "Histórico"})
        lista->addItem(QIcon(), QString::fromUtf8(nombreEstilo), qstrlen(nombreEstilo) > 7, QVariant());
    lista->setCurrentRow(0);
    popup->setEditor(lista);
    popup->SetSizeGripEnabled(true);
    popup->resize(300, 180);
    return popup;
}

// Lets a real date editor open its calendar and returns that popup. The editor has to be shown and
// told to open the calendar before the popup is looked up among its children.
QWidget* VentanaCalendario()
{
    auto* editorFecha = new ZDateEdit;
    editorFecha->setCalendarPopup(true);
    editorFecha->setDate(QDate(2026, 3, 14));
    editorFecha->show();
    editorFecha->muestraCalendario();
    auto* popup = editorFecha->findChild<ZCEditorPopup*>();
    // The editor has no parent, so nothing else here would delete it; it goes once the popup is
    // destroyed.
    QObject::connect(popup, &QObject::destroyed, editorFecha, &QObject::deleteLater);
    return popup;
}
} // namespace

// The list is built on the first call and kept, so the returned reference stays valid. It stores
// functions and not windows, so nothing is created until an entry is called.
const QVector<Pagina>& Ventanas()
{
    static const QVector<Pagina> ventanas{{"20-dialogo", "", VentanaDialogo},
                                          {"21-asistente", "", VentanaAsistente},
                                          {"22-popup", "", VentanaPopup},
                                          {"23-popup-calendario", "", VentanaCalendario},
                                          {"24-menu", "", VentanaMenu}};
    return ventanas;
}

QWidget* PaginaVentanas()
{
    auto* pagina = new QWidget;
    auto* layout = new QVBoxLayout(pagina);
    layout->setContentsMargins(24, 20, 24, 20);
    layout->setSpacing(12);
    layout->addWidget(Titulo(QStringLiteral("Cabeceras")));
    layout->addWidget(new ZCHeaderBox(Qt::white, QColor(38, 70, 101), QStringLiteral("Conexión a servidor"), 2.2,
                                      QStringLiteral("20.1"), true));
    layout->addWidget(
        new ZCHeaderBox(Qt::white, QColor(66, 66, 66), QStringLiteral("Seleccione un camino"), 1.6, QString(), false));
    layout->addSpacing(8);
    layout->addWidget(Titulo(QStringLiteral("Ventanas que se abren")));
    auto* fila = new QHBoxLayout;
    // The click handler keeps its own copy of the action, because the function object passed in
    // ends with this call. The button is also the context of the connection, which ends with it.
    const auto boton = [fila](const char* rotulo, const std::function<void(QPushButton*)>& accion) {
        auto* nuevo = new QPushButton(QString::fromUtf8(rotulo));
        QObject::connect(nuevo, &QPushButton::clicked, nuevo, [nuevo, accion] { accion(nuevo); });
        fila->addWidget(nuevo);
    };
    boton("&Diálogo", [](QPushButton* nuevo) {
        ZCDialog* dialogo = CreaDialogo(nuevo);
        // Each click builds a new dialog and open() returns at once, so the dialog has to delete
        // itself when closed.
        dialogo->setAttribute(Qt::WA_DeleteOnClose);
        // VentanaDialogo returns the same dialog without this call.
        dialogo->LoadSettings();
        dialogo->open();
    });
    boton("&Asistente", [](QPushButton* nuevo) {
        ZCComplexWizard* asistente = CreaAsistente(nuevo);
        asistente->setAttribute(Qt::WA_DeleteOnClose);
        asistente->open();
    });
    boton("&Progreso", [](QPushButton* nuevo) {
        ZCMainWindow* window = GetMainWindow();
        window->InitProgressBar(QStringLiteral("Leyendo los documentos..."), QString());
        // As a child of the button, the timer stops if the page is destroyed halfway.
        auto* timer = new QTimer(nuevo);
        // The counter lives inside the handler, which is why it is mutable. It rises by 2 every 40
        // ms, so it reaches 100 after 50 ticks, about two seconds.
        QObject::connect(timer, &QTimer::timeout, timer, [timer, window, n = 0]() mutable {
            window->setValueProgressBar(n += 2);
            if (n >= 100) {
                window->EndProgressBar();
                // Deletion is deferred because this code runs inside the timer's own signal.
                timer->deleteLater();
            }
        });
        timer->start(40);
    });
    fila->addStretch();
    layout->addLayout(fila);
    layout->addStretch();
    return pagina;
}
