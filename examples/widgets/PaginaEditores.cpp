#include "examples/widgets/Paginas.h"

#include "basegui/editors/ZDateEditBrowser.h"
#include "basegui/editors/ZDateTimeEditBrowser.h"
#include "basegui/editors/ZLineEditBrowser.h"
#include "basegui/editors/ZNumberSpinBoxBrowser.h"
#include "basegui/editors/ZTimeEditBrowser.h"

#include <QGridLayout>
#include <QLabel>
#include <QMenu>
#include <QRegularExpressionValidator>

#include <functional>

namespace {
/// One row of the table: the same editor with a value, read-only, empty, with a text that is no value, and disabled.
void Fila(QGridLayout* pLayout, const QString& szNombre, const std::function<QWidget*()>& crea, const char* pszErroneo)
{
    const int nFila = pLayout->rowCount();
    auto* pLabel = new QLabel(szNombre);
    pLayout->addWidget(pLabel, nFila, 0);
    for (int i = 0; i < 5; ++i) {
        QWidget* pEditor = crea();
        if (i == 0)
            pLabel->setBuddy(pEditor);
        if (i == 1)
            pEditor->setProperty("readOnly", true);
        if (i == 2)
            QMetaObject::invokeMethod(pEditor, "clear");
        if (i == 3) {
            auto* pLineEdit = qobject_cast<QLineEdit*>(pEditor);
            (pLineEdit ? pLineEdit : pEditor->findChild<QLineEdit*>())->setText(QString::fromUtf8(pszErroneo));
        }
        if (i == 4)
            pEditor->setEnabled(false);
        pLayout->addWidget(pEditor, nFila, i + 1);
    }
}
} // namespace

QWidget* PaginaEditores()
{
    auto* pPagina = new QWidget;
    auto* pExterior = new QVBoxLayout(pPagina);
    pExterior->setContentsMargins(24, 20, 24, 20);
    pExterior->addWidget(Titulo(QStringLiteral("Editores y sus estados")));
    pExterior->addSpacing(8);
    auto* pLayout = new QGridLayout;
    pLayout->setHorizontalSpacing(12);
    pLayout->setVerticalSpacing(9);
    int nColumna = 1;
    for (const char* pszEstado : {"Con valor", "Solo lectura", "Sin valor", "Erróneo", "Desactivado"})
        pLayout->addWidget(Leyenda(QString::fromUtf8(pszEstado)), 0, nColumna++);

    Fila(
        pLayout, QStringLiteral("&Texto"),
        [] {
            auto* pEditor = new ZLineEdit;
            pEditor->setText(QStringLiteral("Ana Hernández"));
            pEditor->setPlaceholderText(QStringLiteral("Nombre"));
            pEditor->setValidator(
                new QRegularExpressionValidator(QRegularExpression(QStringLiteral("\\S+ \\S+")), pEditor));
            return pEditor;
        },
        "Hernández");
    Fila(
        pLayout, QStringLiteral("&Número"),
        [] {
            auto* pEditor = new ZNumberSpinBox;
            pEditor->setRange(-1e9, 1e9);
            pEditor->setValue(34567.89);
            return pEditor;
        },
        "-");
    Fila(
        pLayout, QStringLiteral("&Importe"),
        [] {
            auto* pEditor = new ZNumberSpinBox;
            pEditor->setRange(-1e9, 1e9);
            pEditor->SetFormatoNumerico(ZNumberSpinBox::FormatoMoneda);
            pEditor->setValue(-2450.5);
            return pEditor;
        },
        "-");
    Fila(
        pLayout, QStringLiteral("&Peso"),
        [] {
            auto* pEditor = new ZNumberSpinBox;
            pEditor->setRange(0, 1000);
            pEditor->setDecimals(3);
            pEditor->setSuffix(QStringLiteral(" kg"));
            pEditor->setButtonSymbols(QAbstractSpinBox::PlusMinus);
            pEditor->setValue(12.375);
            return pEditor;
        },
        "-");
    Fila(
        pLayout, QStringLiteral("&Fecha"),
        [] {
            auto* pEditor = new ZDateEdit;
            pEditor->setCalendarPopup(true);
            pEditor->setDate(QDate(2026, 3, 14));
            return pEditor;
        },
        "31/02");
    Fila(
        pLayout, QStringLiteral("&Hora"),
        [] {
            auto* pEditor = new ZTimeEdit;
            pEditor->setTime(QTime(9, 30));
            return pEditor;
        },
        "25:70");
    Fila(
        pLayout, QStringLiteral("F&echa y hora"),
        [] {
            auto* pEditor = new ZDateTimeEdit;
            pEditor->setCalendarPopup(true);
            pEditor->setDateTime(QDateTime(QDate(2026, 3, 14), QTime(9, 30)));
            return pEditor;
        },
        "14/13 9:30");
    Fila(
        pLayout, QStringLiteral("Texto con &botón"),
        [] {
            auto* pEditor = new ZLineEditBrowser;
            pEditor->m_pLineEdit->setValidator(
                new QRegularExpressionValidator(QRegularExpression(QStringLiteral("CLI-\\d{5}")), pEditor));
            pEditor->setText(QStringLiteral("CLI-00421"));
            return pEditor;
        },
        "421");
    Fila(
        pLayout, QStringLiteral("Número con &menú"),
        [] {
            auto* pEditor = new ZNumberSpinBoxBrowser;
            pEditor->ShowButton(false);
            auto* pMenu = new QMenu(pEditor);
            pMenu->addAction(QStringLiteral("Calcular de nuevo"));
            pMenu->addAction(QStringLiteral("Precio anterior"));
            pEditor->SetMenu(pMenu);
            pEditor->ShowBotonMenu(true);
            pEditor->setValue(42);
            return pEditor;
        },
        "-");
    Fila(
        pLayout, QStringLiteral("Fecha con bo&tones"),
        [] {
            auto* pEditor = new ZDateEditBrowser;
            auto* pMenu = new QMenu(pEditor);
            pMenu->addAction(QStringLiteral("Fin de mes"));
            pEditor->SetMenu(pMenu);
            pEditor->ShowBotonMenu(true);
            pEditor->setDate(QDate(2026, 12, 31));
            return pEditor;
        },
        "31/11");
    pExterior->addLayout(pLayout);
    pExterior->addStretch();
    return pPagina;
}
