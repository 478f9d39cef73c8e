/*
 * Shows two dialogs over a cookie jar: one lists the cookies and deletes them, the other keeps the
 * domains that are blocked, allowed or allowed for the session. Each makes its models from the jar
 * and changes things through them. Deleting the current row goes through BorraFilaActual in both.
 * In the first, signals of the model and the selection keep the delete buttons up to date; in the
 * second, Anade puts the typed domain on one of three lists.
 */
#include "devgui/web/motor/ZCCookieDlg.h"

#include "basegui/app/ZCVentanas.h"
#include "devgui/web/motor/ZCCookieModel.h"
#include "devgui/web/motor/ZCNetworkCookieJar.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCompleter>
#include <QGroupBox>
#include <QHBoxLayout>
#include <QHeaderView>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QSortFilterProxyModel>
#include <QTableView>

/// Deletes the current row; the next one takes its place.
static void BorraFilaActual(QTableView* tabla)
{
    const int row = tabla->currentIndex().row();
    if (row < 0)
        return;
    // In the exceptions dialog this is the filter, so the row counts among the visible ones and
    // the filter passes the removal on.
    QAbstractItemModel* modelo = tabla->model();
    modelo->removeRow(row);
    // Of 5 rows the last, row 4, goes: qMin(4, 3) selects row 3. When the only row goes, qMin(0,
    // -1) gives an invalid index and nothing is current.
    const QModelIndex actual = modelo->index(qMin(row, modelo->rowCount() - 1), 0);
    tabla->selectionModel()->setCurrentIndex(actual, QItemSelectionModel::ClearAndSelect |
                                                         QItemSelectionModel::Current | QItemSelectionModel::Rows);
}

/// Sites are longer than their title.
static void EnsanchaSitios(QTableView* tabla)
{
    // Measured in letters, so the widths follow the font; column 0 gets 32 of them and no column
    // falls below 10.
    const int letra = tabla->fontMetrics().averageCharWidth();
    tabla->horizontalHeader()->setMinimumSectionSize(10 * letra);
    tabla->setColumnWidth(0, 32 * letra);
}

ZCCookieDlg::ZCCookieDlg(ZCNetworkCookieJar* jar, QWidget* parent)
    : QDialog(parent, Qt::Sheet), m_modelo(new ZCCookieModel(jar, this)), m_tabla(new QTableView(this)),
      m_borrar(new QPushButton(tr("Borrar la seleccionada"), this)),
      m_borrarTodas(new QPushButton(tr("Borrar todas"), this))
{
    setWindowTitle(tr("Cookies"));
    auto* salir = new QPushButton(tr("Salir"), this);
    salir->setDefault(true);
    connect(m_borrar, &QPushButton::clicked, this, &ZCCookieDlg::onDelSelect);
    connect(m_borrarTodas, &QPushButton::clicked, this, &ZCCookieDlg::onDelAll);
    connect(salir, &QPushButton::clicked, this, &QDialog::accept);
    // The model comes first: setModel gives the table a new selection model to connect to, and
    // columns can be sized only when they exist.
    m_tabla->setModel(m_modelo);
    m_tabla->horizontalHeader()->setStretchLastSection(true);
    m_tabla->verticalHeader()->hide();
    // Needs a model of at least four columns.
    m_tabla->horizontalHeader()->setSectionResizeMode(3, QHeaderView::ResizeToContents);
    m_tabla->setSelectionBehavior(QAbstractItemView::SelectRows);
    EnsanchaSitios(m_tabla);
    connect(m_tabla->selectionModel(), &QItemSelectionModel::currentChanged, this, &ZCCookieDlg::onSelectChanged);
    // Resetting, adding and deleting all end in onModelChanged, whoever changed the model.
    connect(m_modelo, &QAbstractItemModel::modelReset, this, &ZCCookieDlg::onModelChanged);
    connect(m_modelo, &QAbstractItemModel::rowsInserted, this, &ZCCookieDlg::onModelChanged);
    connect(m_modelo, &QAbstractItemModel::rowsRemoved, this, &ZCCookieDlg::onModelChanged);
    auto* columna = new QVBoxLayout(this);
    columna->addWidget(m_tabla);
    auto* fila = new QHBoxLayout;
    fila->addWidget(m_borrar);
    fila->addWidget(m_borrarTodas);
    fila->addStretch();
    fila->addWidget(salir);
    columna->addLayout(fila);
    // Comes after the layout is filled, as sizeHint counts its widgets: 2.5 times as wide and 1.5
    // times as high is asked for.
    resize(CabeEnPantalla(this, {sizeHint().width() * 5 / 2, sizeHint().height() * 3 / 2}));
    m_borrar->setEnabled(false);
    // No signal has come yet, so the first state is set by hand.
    onModelChanged();
}

void ZCCookieDlg::onSelectChanged(const QModelIndex& indexCur, const QModelIndex&)
{
    m_borrar->setEnabled(indexCur.isValid());
}

void ZCCookieDlg::onModelChanged()
{
    m_borrarTodas->setEnabled(m_modelo->rowCount() > 0);
    // After the last row goes there is no current one, and the button turns grey.
    m_borrar->setEnabled(m_tabla->currentIndex().isValid());
}

void ZCCookieDlg::onDelSelect() { BorraFilaActual(m_tabla); }
void ZCCookieDlg::onDelAll() { m_modelo->removeRows(0, m_modelo->rowCount()); }

// Exceptions

ZCCookieExceptionsDlg::ZCCookieExceptionsDlg(ZCNetworkCookieJar* jar, QWidget* parent)
    : QDialog(parent, Qt::Sheet), m_modelo(new ZCCookieExceptionsModel(jar, this)),
      m_filtrado(new QSortFilterProxyModel(this)), m_dominio(new QLineEdit(this)), m_tabla(new QTableView(this)),
      m_bloquear(new QPushButton(tr("Bloquear"), this)),
      m_permitirSesion(new QPushButton(tr("Permitir en esta sesión"), this)),
      m_permitir(new QPushButton(tr("Permitir"), this))
{
    setWindowTitle(tr("Excepciones de Cookies"));
    // Completes from column 0 of the cookie model, QCompleter's default.
    auto* completa = new QCompleter(new ZCCookieModel(jar, this), this);
    m_dominio->setCompleter(completa);
    connect(m_dominio, &QLineEdit::textChanged, this, &ZCCookieExceptionsDlg::textChanged);
    connect(m_bloquear, &QPushButton::clicked, this, &ZCCookieExceptionsDlg::block);
    connect(m_permitir, &QPushButton::clicked, this, &ZCCookieExceptionsDlg::allow);
    connect(m_permitirSesion, &QPushButton::clicked, this, &ZCCookieExceptionsDlg::allowForSession);

    auto* nueva = new QGroupBox(tr("Nueva excepción"), this);
    auto* columnaNueva = new QVBoxLayout(nueva);
    auto* filaDominio = new QHBoxLayout;
    filaDominio->addWidget(new QLabel(tr("Dominio:"), nueva));
    filaDominio->addWidget(m_dominio);
    auto* filaBotones = new QHBoxLayout;
    filaBotones->addStretch();
    for (QPushButton* boton : {m_bloquear, m_permitirSesion, m_permitir}) {
        // Buttons of a dialog are auto-default unless told otherwise, and Enter could then press
        // one of them.
        boton->setAutoDefault(false);
        filaBotones->addWidget(boton);
    }
    columnaNueva->addLayout(filaDominio);
    columnaNueva->addLayout(filaBotones);

    auto* lista = new QGroupBox(tr("Excepciones"), this);
    auto* columnaLista = new QVBoxLayout(lista);
    auto* filtro = new QLineEdit(lista);
    filtro->setClearButtonEnabled(true);
    filtro->addAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_buscar), QLineEdit::LeadingPosition);
    // The text is taken literally, so a dot is just a dot, and is sought in column 0, the filter's
    // default.
    connect(filtro, &QLineEdit::textChanged, m_filtrado, &QSortFilterProxyModel::setFilterFixedString);
    m_filtrado->setSourceModel(m_modelo);
    // The table sees the filtered rows, so its row numbers need not be those of m_modelo.
    m_tabla->setModel(m_filtrado);
    m_tabla->verticalHeader()->hide();
    m_tabla->setSelectionBehavior(QAbstractItemView::SelectRows);
    m_tabla->setAlternatingRowColors(true);
    m_tabla->setTextElideMode(Qt::ElideMiddle);
    m_tabla->setShowGrid(false);
    m_tabla->setSortingEnabled(true);
    // Sorting happens in the filter; m_modelo keeps its order.
    m_tabla->sortByColumn(0, Qt::AscendingOrder);
    EnsanchaSitios(m_tabla);
    m_tabla->horizontalHeader()->setStretchLastSection(true);
    auto* borrar = new QPushButton(tr("Borrar la seleccionada"), lista);
    auto* borrarTodas = new QPushButton(tr("Borrar todas"), lista);
    connect(borrar, &QPushButton::clicked, this, &ZCCookieExceptionsDlg::onDelSelect);
    connect(borrarTodas, &QPushButton::clicked, this, &ZCCookieExceptionsDlg::onDelAll);
    for (QPushButton* boton : {borrar, borrarTodas})
        boton->setAutoDefault(false);
    auto* filaBorrar = new QHBoxLayout;
    filaBorrar->addWidget(borrar);
    filaBorrar->addWidget(borrarTodas);
    filaBorrar->addStretch();
    columnaLista->addWidget(filtro);
    columnaLista->addWidget(m_tabla);
    columnaLista->addLayout(filaBorrar);

    auto* salir = new QPushButton(tr("Salir"), this);
    salir->setDefault(true);
    connect(salir, &QPushButton::clicked, this, &QDialog::accept);
    // The Enter key does not lose what has been typed.
    connect(m_dominio, &QLineEdit::textChanged, salir,
            [salir](const QString& dominio) { salir->setDefault(dominio.isEmpty()); });
    auto* filaSalir = new QHBoxLayout;
    filaSalir->addStretch();
    filaSalir->addWidget(salir);
    auto* columna = new QVBoxLayout(this);
    columna->addWidget(nueva);
    columna->addWidget(lista);
    columna->addLayout(filaSalir);
    resize(sizeHint().width() * 5 / 4, sizeHint().height());
}

void ZCCookieExceptionsDlg::textChanged(const QString& szText)
{
    for (QPushButton* boton : {m_bloquear, m_permitirSesion, m_permitir})
        boton->setEnabled(!szText.isEmpty());
}

// The number is that of an ELista value; the domain goes on as typed, spaces included, and stays
// in the box.
void ZCCookieExceptionsDlg::Anade(int lista)
{
    // Checked here too, as textChanged sets the buttons only when the text changes, not at the
    // start.
    if (!m_dominio->text().isEmpty())
        m_modelo->Anade(ZCCookieExceptionsModel::ELista(lista), m_dominio->text());
}

void ZCCookieExceptionsDlg::block() { Anade(ZCCookieExceptionsModel::Bloqueadas); }
void ZCCookieExceptionsDlg::allow() { Anade(ZCCookieExceptionsModel::Permitidas); }
void ZCCookieExceptionsDlg::allowForSession() { Anade(ZCCookieExceptionsModel::PermitidasSesion); }
void ZCCookieExceptionsDlg::onDelSelect() { BorraFilaActual(m_tabla); }
// Goes past the filter: exceptions that it hides are deleted as well.
void ZCCookieExceptionsDlg::onDelAll() { m_modelo->removeRows(0, m_modelo->rowCount()); }

#include "moc_ZCCookieDlg.cpp"
