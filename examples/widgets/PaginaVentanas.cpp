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
    explicit DatosPage(QWidget* pWizard) : ZCWizardPage(pWizard)
    {
        auto* pLayout = new QFormLayout(this);
        pLayout->setVerticalSpacing(10);
        pLayout->addRow(new QLabel(QStringLiteral("¿Cómo se llama la tabla?")));
        pLayout->addRow(QStringLiteral("&Nombre:"), m_pNombre = new QLineEdit);
        pLayout->addRow(QStringLiteral("&Identificador:"), new QLineEdit);
        pLayout->addRow(QString(), new QCheckBox(QStringLiteral("Con &fecha de alta")));
        connect(m_pNombre, &QLineEdit::textChanged, this, &ZCWizardPage::completeStateChanged);
    }

    ZCWizardPage* nextPage() override { return m_pSiguiente; }
    bool isComplete() override { return !m_pNombre->text().isEmpty(); }

    QLineEdit* m_pNombre;
    ZCWizardPage* m_pSiguiente = nullptr;
};

class FinPage : public ZCWizardPage
{
public:
    explicit FinPage(QWidget* pWizard) : ZCWizardPage(pWizard)
    {
        auto* pLayout = new QVBoxLayout(this);
        pLayout->addWidget(new QLabel(QStringLiteral("Pulse finalizar para crear la tabla.")));
        pLayout->addStretch();
    }

    bool isLastPage() override { return true; }
};

ZCComplexWizard* CreaAsistente(QWidget* pParent)
{
    auto* pAsistente = new ZCComplexWizard(pParent);
    pAsistente->SetTextoHeaderBox(QStringLiteral("Crear una tabla"));
    auto* pDatos = new DatosPage(pAsistente);
    pDatos->m_pSiguiente = new FinPage(pAsistente);
    pAsistente->setFirstPage(pDatos);
    pAsistente->resize(460, 320);
    return pAsistente;
}

ZCDialog* CreaDialogo(QWidget* pParent)
{
    auto* pDialogo = new ZCDialog(QStringLiteral("Datos del cobro"), pParent, QStringLiteral("EjemploCobro"));
    pDialogo->EnableGradientHeader(QStringLiteral("Datos del cobro"), QString());
    auto* pForm = new QFormLayout;
    pForm->setVerticalSpacing(9);
    auto* pFecha = new ZDateEdit;
    pFecha->setCalendarPopup(true);
    pFecha->setDate(QDate(2026, 3, 14));
    auto* pImporte = new ZNumberSpinBox;
    pImporte->setRange(0, 1e9);
    pImporte->SetFormatoNumerico(ZNumberSpinBox::FormatoMoneda);
    pImporte->setValue(1250);
    pForm->addRow(QStringLiteral("&Fecha:"), pFecha);
    pForm->addRow(QStringLiteral("&Importe:"), pImporte);
    auto* pNotas = new ZTextEdit;
    pNotas->SetAceptaTextoEnriquecido(false);
    pForm->addRow(QStringLiteral("&Notas:"), pNotas);
    pDialogo->AseguraMainLayout()->addLayout(pForm);
    pDialogo->AddBotonesAceptarCancelar();
    return pDialogo;
}

QWidget* VentanaDialogo() { return CreaDialogo(nullptr); }
QWidget* VentanaAsistente() { return CreaAsistente(nullptr); }

QWidget* VentanaPopup()
{
    auto* pPopup = new ZCEditorPopup(nullptr);
    auto* pLista = new ZCListBoxCheck;
    pLista->setFrameShape(QFrame::NoFrame);
    for (const char* pszEstilo : {"Visible", "Editable", "Obligatorio", "Histórico"})
        pLista->addItem(QIcon(), QString::fromUtf8(pszEstilo), qstrlen(pszEstilo) > 7, QVariant());
    pLista->setCurrentRow(0);
    pPopup->setEditor(pLista);
    pPopup->SetSizeGripEnabled(true);
    pPopup->resize(300, 180);
    return pPopup;
}

QWidget* VentanaCalendario()
{
    auto* pFecha = new ZDateEdit;
    pFecha->setCalendarPopup(true);
    pFecha->setDate(QDate(2026, 3, 14));
    pFecha->show();
    pFecha->muestraCalendario();
    auto* pPopup = pFecha->findChild<ZCEditorPopup*>();
    QObject::connect(pPopup, &QObject::destroyed, pFecha, &QObject::deleteLater);
    return pPopup;
}
} // namespace

const QVector<Pagina>& Ventanas()
{
    static const QVector<Pagina> aVentanas{{"20-dialogo", "", VentanaDialogo},
                                           {"21-asistente", "", VentanaAsistente},
                                           {"22-popup", "", VentanaPopup},
                                           {"23-popup-calendario", "", VentanaCalendario},
                                           {"24-menu", "", VentanaMenu}};
    return aVentanas;
}

QWidget* PaginaVentanas()
{
    auto* pPagina = new QWidget;
    auto* pLayout = new QVBoxLayout(pPagina);
    pLayout->setContentsMargins(24, 20, 24, 20);
    pLayout->setSpacing(12);
    pLayout->addWidget(Titulo(QStringLiteral("Cabeceras")));
    pLayout->addWidget(new ZCHeaderBox(Qt::white, QColor(38, 70, 101), QStringLiteral("Conexión a servidor"), 2.2,
                                       QStringLiteral("20.1"), true));
    pLayout->addWidget(
        new ZCHeaderBox(Qt::white, QColor(66, 66, 66), QStringLiteral("Seleccione un camino"), 1.6, QString(), false));
    pLayout->addSpacing(8);
    pLayout->addWidget(Titulo(QStringLiteral("Ventanas que se abren")));
    auto* pFila = new QHBoxLayout;
    const auto boton = [pFila](const char* pszTexto, const std::function<void(QPushButton*)>& accion) {
        auto* pBoton = new QPushButton(QString::fromUtf8(pszTexto));
        QObject::connect(pBoton, &QPushButton::clicked, pBoton, [pBoton, accion] { accion(pBoton); });
        pFila->addWidget(pBoton);
    };
    boton("&Diálogo", [](QPushButton* pBoton) {
        ZCDialog* pDialogo = CreaDialogo(pBoton);
        pDialogo->setAttribute(Qt::WA_DeleteOnClose);
        pDialogo->LoadSettings();
        pDialogo->open();
    });
    boton("&Asistente", [](QPushButton* pBoton) {
        ZCComplexWizard* pAsistente = CreaAsistente(pBoton);
        pAsistente->setAttribute(Qt::WA_DeleteOnClose);
        pAsistente->open();
    });
    boton("&Progreso", [](QPushButton* pBoton) {
        ZCMainWindow* pWindow = GetMainWindow();
        pWindow->InitProgressBar(QStringLiteral("Leyendo los documentos..."), QString());
        auto* pTimer = new QTimer(pBoton);
        QObject::connect(pTimer, &QTimer::timeout, pTimer, [pTimer, pWindow, n = 0]() mutable {
            pWindow->setValueProgressBar(n += 2);
            if (n >= 100) {
                pWindow->EndProgressBar();
                pTimer->deleteLater();
            }
        });
        pTimer->start(40);
    });
    pFila->addStretch();
    pLayout->addLayout(pFila);
    pLayout->addStretch();
    return pPagina;
}
