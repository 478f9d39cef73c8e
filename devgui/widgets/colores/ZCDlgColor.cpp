/*
 * Edits one colour on two pages: fixed colours from swatches, spin boxes or Qt's own dialog, and
 * roles of named palettes. Choices from both pages meet in cambiaColor, which sets the background
 * of m_vista, the current colour of the dialog, and brings spin boxes and swatches into line with
 * it. The combo box lists the system palettes before the project's, and GetPaleta relies on that
 * order. getColor calls setPaletas before seleccionaColor, which looks the colour up in the combo
 * box, and fetches the result after exec.
 */
#include "devgui/widgets/colores/ZCDlgColor.h"

#include "basegui/app/ZCSettings.h"
#include "basegui/drawing/ZCTonos.h"
#include "basegui/editors/TodasLasTeclas.h"
#include "basegui/editors/ZCFrameColor.h"
#include "basegui/editors/ZCPaletaWidget.h"

#include <QApplication>
#include <QColorDialog>
#include <QComboBox>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QGroupBox>
#include <QHeaderView>
#include <QLabel>
#include <QPainter>
#include <QPushButton>
#include <QRadioButton>
#include <QSignalBlocker>
#include <QSpinBox>
#include <QStackedLayout>
#include <QTreeWidget>
#include <QVBoxLayout>

QIcon MuestraConBorde(const QColor& color, int lado)
{
    QPixmap muestra(lado, lado);
    muestra.fill(ZCTonos::TextoTenue(QApplication::palette()));
    // The inner square leaves one pixel of the fill as edge: 14 by 14 for a side of 16. The
    // temporary painter ends with this statement, before the pixmap goes into the icon.
    QPainter(&muestra).fillRect(1, 1, lado - 2, lado - 2, color);
    QIcon icono(muestra);
    // Without a pixmap for this mode the style would make a tinted one for selected rows.
    icono.addPixmap(muestra, QIcon::Selected);
    return icono;
}

// Twenty colours for a grid of 4 by 5, and below 28 for one of 4 by 7; CreaPaginaRGB states those
// sizes, so a longer table needs a change there, too.
static const QRgb coloresSistema[] = {0xff000000, 0xff800000, 0xff008000, 0xff808000, 0xff000080,
                                      0xff800080, 0xff008080, 0xffc0c0c0, 0xffc0dcc0, 0xffa6caf0,
                                      0xfffffbf0, 0xffa0a0a4, 0xff808080, 0xffff0000, 0xff00ff00,
                                      0xffffff00, 0xff0000ff, 0xffff00ff, 0xff00ffff, 0xffffffff};
static const QRgb coloresTipicos[] = {0xff605848, 0xff908070, 0xffc8c0b8, 0xffd8d0c8, 0xff305870, 0xff588098,
                                      0xffa0b8c8, 0xffd0dce0, 0xff703848, 0xffa06070, 0xffd0b0b8, 0xffe8d8e0,
                                      0xff305850, 0xff588078, 0xff90b0a8, 0xffc8d8d0, 0xff968020, 0xffc8a848,
                                      0xffe8d8b0, 0xfff0ecd8, 0xff489088, 0xff88c0b8, 0xffa0d0c8, 0xffc0f0e8,
                                      0xffffffa4, 0xffffffc0, 0xffffffe8, 0xffd5d5d5};

template<int N>
static QList<QColor> ListaDe(const QRgb (&colores)[N])
{
    QList<QColor> lista;
    // This constructor of QColor ignores the alpha byte and gives an opaque colour.
    for (QRgb color : colores)
        lista << QColor(color);
    return lista;
}

QList<QColor> ZCDlgColor::getCustomColorList()
{
    // A missing key gives an empty list, and entries that do not convert to a valid colour are
    // passed over.
    QList<QColor> colores;
    for (const QVariant& valor : ZCSettings(QStringLiteral("Colors")).value(QStringLiteral("CustomColors")).toList())
        if (valor.value<QColor>().isValid())
            colores << valor.value<QColor>();
    return colores;
}

// Replaces the whole stored list, so the caller must hand over all colours that are to remain.
static void GuardaPersonalizados(const QList<QColor>& colores)
{
    QVariantList valores;
    for (const QColor& color : colores)
        valores << color;
    ZCSettings(QStringLiteral("Colors")).setValue(QStringLiteral("CustomColors"), valores);
}

ZCDlgColor::ZCDlgColor(QWidget* padre, Qt::WindowFlags flags)
    : QDialog(padre, flags), m_sistema(ListaDe(coloresSistema)), m_tipicos(ListaDe(coloresTipicos)),
      m_personalizados(getCustomColorList())
{
    setWindowTitle(tr("Elección de color"));
    const auto paleta = [this](const QString& nombre, QPalette::ColorGroup grupo) {
        QPalette colores = QApplication::palette();
        // The three copies differ in their current group. color(role) answers for that group, and
        // seleccionaColor and GetMostrado read it back to tell which system palette a colour
        // belongs to.
        colores.setCurrentColorGroup(grupo);
        m_paletasSistema.paletas.insert(nombre, colores);
    };
    paleta(tr("Paleta del sistema (colores activos)"), QPalette::Active);
    paleta(tr("Paleta del sistema (colores inactivos)"), QPalette::Inactive);
    paleta(tr("Paleta del sistema (colores deshabilitados)"), QPalette::Disabled);

    auto* principal = new QVBoxLayout(this);
    // The dialog keeps to the size of its layout and cannot be resized by hand.
    principal->setSizeConstraint(QLayout::SetFixedSize);
    principal->addLayout(CreaCabecera());
    m_paginas = new QStackedLayout;
    m_paginas->addWidget(CreaPaginaRGB());
    m_paginas->addWidget(CreaPaginaPaletas());
    principal->addLayout(m_paginas);
    auto* botones = new QDialogButtonBox;
    botones->addButton(tr("Aceptar"), QDialogButtonBox::AcceptRole)->setDefault(true);
    botones->addButton(tr("Cancelar"), QDialogButtonBox::RejectRole);
    connect(botones, &QDialogButtonBox::accepted, this, &ZCDlgColor::accept);
    connect(botones, &QDialogButtonBox::rejected, this, &ZCDlgColor::reject);
    principal->addWidget(botones);

    // Connected after both pages exist: CreaCabecera has already checked the RGB button, and its
    // signal would have reached slots whose widgets were not there yet.
    connect(m_modoRGB, &QRadioButton::toggled, this, &ZCDlgColor::muestraModoRGB);
    connect(m_modoPaletas, &QRadioButton::toggled, this, &ZCDlgColor::muestraModoPaletas);
    // Needs the combo box and the role list. The RGB mode is still on, so filling them does not
    // touch the colour, and black is a start that seleccionaColor replaces.
    setPaletasSistema();
    cambiaColor(Qt::black);
}

QLayout* ZCDlgColor::CreaCabecera()
{
    auto* fila = new QHBoxLayout;
    auto* modo = new QGroupBox(tr("Modo"));
    auto* modos = new QVBoxLayout(modo);
    m_modoRGB = new QRadioButton(tr("RGB"));
    m_modoPaletas = new QRadioButton(tr("Paletas"));
    m_modoRGB->setChecked(true);
    modos->addWidget(m_modoRGB);
    modos->addWidget(m_modoPaletas);
    fila->addWidget(modo);

    m_vista = new ZCFrameColor;
    m_vista->setMinimumWidth(120);
    fila->addWidget(m_vista, 1);

    auto* partes = new QFormLayout;
    partes->setLabelAlignment(Qt::AlignRight);
    const QString nombres[] = {tr("Rojo:"), tr("Verde:"), tr("Azul:")};
    for (int i = 0; i < 3; ++i) {
        m_partes[i] = new TodasLasTeclas<QSpinBox>;
        m_partes[i]->setRange(0, 255);
        partes->addRow(nombres[i], m_partes[i]);
        // A change in one box builds the colour from all three. They have no alpha, so that of the
        // current colour is carried over.
        connect(m_partes[i], QOverload<int>::of(&QSpinBox::valueChanged), this, [this] {
            cambiaColor(QColor(m_partes[0]->value(), m_partes[1]->value(), m_partes[2]->value(),
                               m_vista->getColorFondo().alpha()));
        });
    }
    fila->addLayout(partes);
    return fila;
}

ZCPaletaWidget* ZCDlgColor::CreaMuestras(QVBoxLayout* columna, const QString& titulo, QList<QColor>* colores, int filas,
                                         int columnas)
{
    auto* rotulo = new QLabel(titulo);
    rotulo->setAlignment(Qt::AlignCenter);
    columna->addWidget(rotulo);
    auto* muestras = new ZCPaletaWidget(colores, nullptr, false, true);
    muestras->setVertical(filas);
    muestras->setHorizontal(columnas);
    muestras->setFocusPolicy(Qt::StrongFocus);
    // Both signals lead to cambiaColor, so a swatch that gets the focus already sets the colour,
    // without a further step to confirm it.
    connect(muestras, &ZCPaletaWidget::colorSelected, this, &ZCDlgColor::cambiaColor);
    connect(muestras, &ZCPaletaWidget::colorFoco, this, &ZCDlgColor::cambiaColor);
    columna->addWidget(muestras, 0, Qt::AlignCenter);
    return muestras;
}

QWidget* ZCDlgColor::CreaPaginaRGB()
{
    auto* pagina = new QWidget;
    auto* fila = new QHBoxLayout(pagina);
    fila->setContentsMargins(0, 0, 0, 0);
    // Each call adds a column whose contents stay at the top, however tall its neighbours are.
    const auto columna = [fila] {
        auto* nueva = new QVBoxLayout;
        nueva->setAlignment(Qt::AlignTop);
        fila->addLayout(nueva);
        return nueva;
    };
    const auto boton = [this](const QString& texto, void (ZCDlgColor::*hace)()) {
        auto* nuevo = new QPushButton(texto);
        // Buttons in a dialog are auto-default, and one with the focus would take Return away from
        // the accept button.
        nuevo->setAutoDefault(false);
        connect(nuevo, &QPushButton::clicked, this, hace);
        return nuevo;
    };
    QVBoxLayout* sistema = columna();
    m_muestrasSistema = CreaMuestras(sistema, tr("Sistema"), &m_sistema, 4, 5);
    sistema->addWidget(boton(tr("Otros..."), &ZCDlgColor::eligeColor));
    m_muestrasTipicos = CreaMuestras(columna(), tr("Típicos"), &m_tipicos, 4, 7);
    QVBoxLayout* personalizados = columna();
    m_muestrasPersonalizados = CreaMuestras(personalizados, tr("Personalizados"), &m_personalizados, 8, 5);
    auto* botones = new QHBoxLayout;
    botones->addWidget(boton(tr("Añadir color"), &ZCDlgColor::insertaColorPersonalizados));
    botones->addWidget(boton(tr("Eliminar color"), &ZCDlgColor::eliminaColorPersonalizados));
    personalizados->addLayout(botones);
    return pagina;
}

QWidget* ZCDlgColor::CreaPaginaPaletas()
{
    auto* pagina = new QWidget;
    auto* columna = new QVBoxLayout(pagina);
    columna->setContentsMargins(0, 0, 0, 0);
    m_comboPaletas = new QComboBox;
    auto* rotulo = new QLabel(tr("Paleta:"));
    rotulo->setBuddy(m_comboPaletas);
    columna->addWidget(rotulo);
    columna->addWidget(m_comboPaletas);
    m_roles = new QTreeWidget;
    m_roles->setHeaderLabel(tr("Colores:"));
    m_roles->setRootIsDecorated(false);
    m_roles->setMinimumHeight(180);
    columna->addWidget(m_roles, 1);
    // onChangePaleta uses the combo box and the list, so both exist before the connection.
    // onSelectionChangedPaleta also asks m_modoPaletas, which is why the constructor calls
    // CreaCabecera first.
    connect(m_comboPaletas, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCDlgColor::onChangePaleta);
    connect(m_roles, &QTreeWidget::itemSelectionChanged, this, &ZCDlgColor::onSelectionChangedPaleta);
    return pagina;
}

// Modes

void ZCDlgColor::muestraModoRGB(bool bMostrar)
{
    // A change of mode toggles both radio buttons; the one switched off has nothing to do.
    if (!bMostrar)
        return;
    // The colour is left alone, so that of the last role stays as a fixed one to start from.
    m_paginas->setCurrentIndex(0);
    for (QSpinBox* parte : m_partes)
        parte->setEnabled(true);
}

void ZCDlgColor::muestraModoPaletas(bool bMostrar)
{
    if (!bMostrar)
        return;
    m_paginas->setCurrentIndex(1);
    for (QSpinBox* parte : m_partes)
        parte->setEnabled(false);
    // Takes over the colour of the role that is already selected, since showing the page changes
    // no selection.
    onSelectionChangedPaleta();
}

void ZCDlgColor::cambiaColor(QColor color)
{
    m_vista->setColorFondo(color);
    const int partes[] = {color.red(), color.green(), color.blue()};
    for (int i = 0; i < 3; ++i) {
        // Otherwise each box would call back with a half-changed colour: on the way from (0, 0, 0)
        // to (10, 20, 30) the first would report (10, 0, 0).
        const QSignalBlocker callado(m_partes[i]);
        m_partes[i]->setValue(partes[i]);
    }
    for (ZCPaletaWidget* muestras : {m_muestrasSistema, m_muestrasTipicos}) {
        const QSignalBlocker callado(muestras);
        // A colour that is not among the swatches sends the focus to the first one. With signals
        // blocked, that does not choose the first colour.
        if (!muestras->setFocoEnColor(color))
            muestras->SetFoco(0);
    }
    // No fallback to the first swatch here, as the focus in this grid decides what
    // eliminaColorPersonalizados removes.
    m_muestrasPersonalizados->setFocoEnColor(color);
}

void ZCDlgColor::eligeColor()
{
    const QColor color =
        QColorDialog::getColor(m_vista->getColorFondo(), this, QString(), QColorDialog::ShowAlphaChannel);
    // Cancelling gives an invalid colour, which leaves the current one. A chosen alpha lives on in
    // m_vista.
    if (color.isValid())
        cambiaColor(color);
}

// The widget was given the address of m_personalizados, so adding and removing work on that list.
// Nothing outside the dialog changes until it is accepted.
void ZCDlgColor::insertaColorPersonalizados() { m_muestrasPersonalizados->AddColor(m_vista->getColorFondo()); }
void ZCDlgColor::eliminaColorPersonalizados() { m_muestrasPersonalizados->RemoveColorFoco(); }

// Palettes

void ZCDlgColor::setPaletas(const ZCGestorPaletas* paletas)
{
    m_paletas = paletas;
    // Clearing and the first new entry change the current index, which would run onChangePaleta on
    // a half-filled box; it is called once at the end instead.
    const QSignalBlocker callado(m_comboPaletas);
    m_comboPaletas->clear();
    // The system palettes must come first, see GetPaleta. Each entry shows a description and
    // carries the key for lookups. The cast gives both pointers one type, which the braced list
    // needs.
    for (const ZCGestorPaletas* gestor : {const_cast<const ZCGestorPaletas*>(&m_paletasSistema), paletas})
        if (gestor)
            for (const QString& clave : gestor->paletas.keys())
                m_comboPaletas->addItem(ZCGestorPaletas::GetDescripcionPaleta(clave), clave);
    onChangePaleta(m_comboPaletas->currentIndex());
}

const QPalette* ZCDlgColor::GetPaleta(int indice) const
{
    // With three system palettes, indices 0 to 2 are theirs and 3 is the first of the project. The
    // index -1 of an empty box passes this test, too, and is turned away in the next line.
    const ZCGestorPaletas* gestor = indice < m_paletasSistema.paletas.size() ? &m_paletasSistema : m_paletas;
    return gestor && indice >= 0 ? gestor->getPaleta(m_comboPaletas->itemData(indice).toString()) : nullptr;
}

void ZCDlgColor::onChangePaleta(int nIndex)
{
    // Read before clear deletes the rows, so that the same role is selected again in the new
    // palette; 0 when there was none.
    const int rolActual = m_roles->currentItem() ? m_roles->currentItem()->data(0, Qt::UserRole).toInt() : 0;
    m_roles->clear();
    const QPalette* paleta = GetPaleta(nIndex);
    if (!paleta)
        return;
    // Rows are added in the order of the roles, so row and role have the same number, and
    // SeleccionaRol can use the role as a row.
    for (int rol = 0; rol < 20; ++rol) {
        auto* fila = new QTreeWidgetItem(m_roles, {ZCGestorPaletas::getDescripcionColorRole(QPalette::ColorRole(rol))});
        fila->setIcon(0, MuestraConBorde(paleta->color(QPalette::ColorRole(rol)), 16));
        fila->setData(0, Qt::UserRole, rol);
    }
    SeleccionaRol(rolActual);
}

void ZCDlgColor::SeleccionaRol(int rol)
{
    // A role without a row gives null, and the selection stays as it is.
    if (QTreeWidgetItem* fila = m_roles->topLevelItem(rol)) {
        m_roles->setCurrentItem(fila);
        m_roles->scrollToItem(fila);
    }
}

void ZCDlgColor::onSelectionChangedPaleta()
{
    const QPalette* paleta = GetPaleta(m_comboPaletas->currentIndex());
    const QTreeWidgetItem* fila = m_roles->currentItem();
    // The list is also filled while the RGB mode is on, and its selection must not replace a fixed
    // colour then. While the list is being emptied there may be no current row.
    if (paleta && fila && m_modoPaletas->isChecked())
        cambiaColor(paleta->color(QPalette::ColorRole(fila->data(0, Qt::UserRole).toInt())));
}

// The colour

void ZCDlgColor::seleccionaColor(const ZCColor& color)
{
    // Stays -1 when no palette in the box fits; the colour is then shown as a fixed one.
    int indice = -1;
    // A system colour is found by its group, one of the project by the exact name of its palette,
    // provided that the project's palettes are set and contain it.
    if (color.modo == ZCColor::colorSistema) {
        for (int i = 0; i < m_paletasSistema.paletas.size() && indice < 0; ++i)
            if (GetPaleta(i)->currentColorGroup() == color.grupo)
                indice = i;
    } else if (color.modo == ZCColor::colorDefine && m_paletas && m_paletas->getPaleta(color.getDefine())) {
        indice = m_comboPaletas->findData(color.getDefine(), Qt::UserRole, Qt::MatchExactly | Qt::MatchCaseSensitive);
    }
    if (indice < 0) {
        m_modoRGB->setChecked(true);
        cambiaColor(color.getColor());
    } else {
        m_modoPaletas->setChecked(true);
        m_comboPaletas->setCurrentIndex(indice);
        // Comes after the change of palette, which fills the list anew and selects the previous
        // role again.
        SeleccionaRol(color.rol);
    }
    // Remembers what the dialog shows at the start and what it stands for. A colour of a palette
    // that is not found appears as plain RGB, but m_dado keeps the reference itself; in the other
    // cases both are the same.
    m_mostrado = GetMostrado();
    m_dado = indice < 0 && color.modo != ZCColor::colorExplicito ? color : m_mostrado;
}

void ZCDlgColor::getColorSelected(ZCColor& color) const
{
    const ZCColor elegido = GetMostrado();
    // If the dialog shows what it showed at first, also after a detour through other colours, the
    // given colour comes back with its reference intact.
    color = elegido == m_mostrado ? m_dado : elegido;
}

ZCColor ZCDlgColor::GetMostrado() const
{
    const int indice = m_comboPaletas->currentIndex();
    const QPalette* paleta = GetPaleta(indice);
    // The page decides, not the colour: a role counts only on the palette page, and without a
    // palette or a row the fixed colour is the answer.
    if (m_paginas->currentIndex() == 0 || !paleta || !m_roles->currentItem())
        return ZCColor(m_vista->getColorFondo());
    const auto rol = QPalette::ColorRole(m_roles->currentItem()->data(0, Qt::UserRole).toInt());
    // A system colour is described by role and group, one of the project by palette name and role,
    // so it remains a reference and not a fixed value.
    return indice < m_paletasSistema.paletas.size() ? ZCColor(rol, paleta->currentColorGroup())
                                                    : ZCColor(m_comboPaletas->itemData(indice).toString(), rol);
}

void ZCDlgColor::accept()
{
    // Own colours reach the settings on acceptance alone, and a list of the caller's never does;
    // getColor hands that back itself.
    if (!m_propios)
        GuardaPersonalizados(m_personalizados);
    QDialog::accept();
}

int ZCDlgColor::getColor(ZCColor& color, QWidget* padre, const ZCGestorPaletas* paletas, QList<QColor>* propios)
{
    ZCDlgColor dialogo(padre);
    if (propios) {
        dialogo.m_propios = true;
        // Replaces the contents that the constructor read from the settings. The member keeps its
        // address, which the swatch widget has already been given.
        dialogo.m_personalizados = *propios;
    }
    dialogo.setPaletas(paletas);
    dialogo.seleccionaColor(color);
    const int resultado = dialogo.exec();
    // Any other result leaves both the colour and the caller's list untouched.
    if (resultado == QDialog::Accepted) {
        if (propios)
            *propios = dialogo.m_personalizados;
        dialogo.getColorSelected(color);
    }
    return resultado;
}

#include "moc_ZCDlgColor.cpp"
