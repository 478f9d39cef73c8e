/*
 * Builds the view of one report file around a single document: the page at the left, attributes
 * and a list of data, totals and groups at the right. A change of the document refills the list, a
 * change of selection marks the matching row, and choosing a row sets the selection. Both
 * functions that touch the list silence its signals, as otherwise marking a row would set the
 * selection again.
 */
#include "basegui/reports/designer/ZCNCReportPestana.h"

#include "basegui/reports/designer/TextosNCReport.h"
#include "basegui/reports/designer/ZCNCReportAtributos.h"
#include "basegui/reports/designer/ZCNCReportLienzo.h"

#include <QDir>
#include <QLabel>
#include <QPushButton>
#include <QSplitter>
#include <QTreeWidget>
#include <QVBoxLayout>

ZCNCReportPestana::ZCNCReportPestana(const QString& fichero, QWidget* padre) : QWidget(padre)
{
    auto* layout = new QVBoxLayout(this);
    // Held by the unique pointer until it has been opened, so a refused document is freed on the
    // early return and the members stay null.
    auto documento = std::make_unique<ZCNCReportDocumento>();
    QString error;
    if (!documento->Abre(fichero, error)) {
        auto* aviso = new QLabel(
            tr("%1 no se puede abrir, y se queda como está.\n\n%2").arg(QDir::toNativeSeparators(fichero), error));
        aviso->setObjectName(QStringLiteral("error"));
        // Path and error are shown as they are, without being taken for markup.
        aviso->setTextFormat(Qt::PlainText);
        aviso->setTextInteractionFlags(Qt::TextSelectableByMouse | Qt::TextSelectableByKeyboard);
        aviso->setWordWrap(true);
        aviso->setAlignment(Qt::AlignCenter);
        layout->addWidget(aviso);
        return;
    }
    // From here the widget owns the document as its parent.
    m_documento = documento.release();
    m_documento->setParent(this);
    m_lienzo = new ZCNCReportLienzo(m_documento);
    m_atributos = new ZCNCReportAtributos(m_documento);
    m_arbol = new QTreeWidget;
    m_arbol->setHeaderHidden(true);
    m_arbol->setRootIsDecorated(false);
    m_arbol->setAccessibleName(tr("Datos, totales y grupos"));

    auto* botones = new QHBoxLayout;
    for (const char* elemento : {"data", "total", "group"}) {
        const QString nombre = QLatin1String(elemento);
        auto* boton = new QPushButton(tr("+ %1").arg(TextoNCReport(nombre)));
        boton->setToolTip(tr("Añadir %1").arg(TextoNCReport(nombre)));
        boton->setAutoDefault(false);
        botones->addWidget(boton);
        // What is still being typed is written first, before the new element changes the document
        // and the selection.
        connect(boton, &QPushButton::clicked, m_documento, [this, nombre] {
            Confirma();
            m_documento->AnadeElemento(nombre);
        });
    }
    auto* abajo = new QWidget;
    auto* suyo = new QVBoxLayout(abajo);
    suyo->setContentsMargins(0, 0, 0, 0);
    suyo->addWidget(m_arbol);
    suyo->addLayout(botones);

    auto* derecha = new QSplitter(Qt::Vertical);
    derecha->addWidget(m_atributos);
    derecha->addWidget(abajo);
    derecha->setStretchFactor(0, 3);
    derecha->setStretchFactor(1, 1);
    auto* todo = new QSplitter(Qt::Horizontal);
    todo->addWidget(m_lienzo);
    todo->addWidget(derecha);
    todo->setStretchFactor(0, 1);
    todo->setSizes({880, 400});
    todo->setChildrenCollapsible(false);
    layout->addWidget(todo);

    // Connected after the file was opened, so the list is filled once by hand at the end.
    connect(m_documento, &ZCNCReportDocumento::cambiado, this, &ZCNCReportPestana::LlenaArbol);
    connect(m_documento, &ZCNCReportDocumento::seleccionCambiada, this, &ZCNCReportPestana::MarcaArbol);
    // A row can also cease to be current without another taking its place; the selection then
    // stays.
    connect(m_arbol, &QTreeWidget::currentItemChanged, this, [this](QTreeWidgetItem* actual) {
        if (actual)
            m_documento->SetSeleccion({actual->data(0, Qt::UserRole).value<QVector<int>>()});
    });
    LlenaArbol();
}

void ZCNCReportPestana::Confirma()
{
    // There are no attributes when the definition was refused.
    if (m_atributos)
        m_atributos->Confirma();
}

void ZCNCReportPestana::LlenaArbol()
{
    const QSignalBlocker callado(m_arbol);
    m_arbol->clear();
    const ZCNCReportDocumento::Camino informe = m_documento->GetInforme();
    // Each row carries the path of its node, which is how a click finds it and MarcaArbol
    // recognizes it.
    const auto anade = [this](const ZCNCReportDocumento::Camino& camino, const QString& texto) {
        auto* linea = new QTreeWidgetItem(m_arbol, {texto});
        linea->setData(0, Qt::UserRole, QVariant::fromValue(camino));
    };
    const QString& titulo = m_documento->GetDef().titulo;
    anade(informe, titulo.isEmpty() ? TextoNCReport(QStringLiteral("report"))
                                    : tr("%1: %2").arg(TextoNCReport(QStringLiteral("report")), titulo));
    const NodoNCReport* nodo = m_documento->GetNodo(informe);
    // Rows are grouped by kind, not in document order. The index i still counts all the children,
    // so the path made from it is right.
    for (const char* elemento : {"data", "total", "group"})
        for (int i = 0; i < nodo->hijos.size(); ++i) {
            const NodoNCReport& hijo = nodo->hijos.at(i);
            if (hijo.tipo != NodoNCReport::Elemento || hijo.texto != QLatin1String(elemento))
                continue;
            // Totals are known by their name, the other two by their id.
            const QString nombre =
                hijo.GetAtributo(hijo.texto == QLatin1String("total") ? QStringLiteral("name") : QStringLiteral("id"));
            anade(informe + ZCNCReportDocumento::Camino{i}, tr("%1: %2").arg(TextoNCReport(hijo.texto), nombre));
        }
    // Clearing the list has lost the current row.
    MarcaArbol();
}

void ZCNCReportPestana::MarcaArbol()
{
    const QSignalBlocker callado(m_arbol);
    // An item or band on the page has no row here, and then none stays marked.
    m_arbol->setCurrentItem(nullptr);
    for (int i = 0; i < m_arbol->topLevelItemCount(); ++i)
        if (m_arbol->topLevelItem(i)->data(0, Qt::UserRole).value<QVector<int>>() == m_documento->GetLider())
            m_arbol->setCurrentItem(m_arbol->topLevelItem(i));
}

#include "moc_ZCNCReportPestana.cpp"
