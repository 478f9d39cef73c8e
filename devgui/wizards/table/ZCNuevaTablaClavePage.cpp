/*
 * Supplies the building blocks of the key pages and reads the answers back for all of them. The
 * constructor leaves an empty group, and each subclass fills it by calling the Pon methods it
 * needs, in the order in which the parts are to appear. A part that was not asked for stays null
 * or empty, and the getters for parent, numbering and length then give a neutral value.
 */
#include "devgui/wizards/table/ZCNuevaTablaClavePage.h"

#include "core/kinds/Tabla.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/wizards/TablasParaElegir.h"
#include "devgui/wizards/table/ZCNuevaTablaDescripcionPage.h"

#include <QButtonGroup>
#include <QCheckBox>
#include <QComboBox>
#include <QGroupBox>
#include <QLabel>
#include <QRadioButton>
#include <QVBoxLayout>

ZCNuevaTablaClavePage::ZCNuevaTablaClavePage(ZCNuevaTablaWizard* wizard)
    : ZCNuevaTablaWizardPage(wizard), m_longitudes(new QButtonGroup(this))
{
    auto* grupo = new QGroupBox(tr("Datos de la clave"));
    // Kept as a member so that subclasses can add parts later; they land inside the group, above
    // the stretch.
    m_datos = new QVBoxLayout(grupo);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(grupo);
    layout->addStretch();
}

void ZCNuevaTablaClavePage::PonTablaPadre()
{
    auto* etiqueta = new QLabel(tr("Tabla de datos padre:"));
    m_padre = new QComboBox;
    etiqueta->setBuddy(m_padre);
    LlenaTablas(m_padre, GetTablasParaElegir(m_wizard->GetCaja(), EsTablaMaestra));
    // Connected after the filling, so that signals go out only for later changes.
    connect(m_padre, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            [this] { emit completeStateChanged(); });
    m_datos->addWidget(etiqueta);
    m_datos->addWidget(m_padre);
}

// Every subclass must call this: the name getters and isComplete use both editors without a test
// for null.
void ZCNuevaTablaClavePage::PonNombres()
{
    auto* etiquetaCampo = new QLabel(tr("Nombre del campo:"));
    m_campo = NuevoEditor(etiquetaCampo, tr("Código"));
    auto* etiquetaIndice = new QLabel(tr("Nombre del indice:"));
    m_indice = NuevoEditor(etiquetaIndice, tr("Código"));
    for (QWidget* widget : {static_cast<QWidget*>(etiquetaCampo), static_cast<QWidget*>(m_campo),
                            static_cast<QWidget*>(etiquetaIndice), static_cast<QWidget*>(m_indice)})
        m_datos->addWidget(widget);
}

void ZCNuevaTablaClavePage::PonNumeracion()
{
    m_numeracion = new QCheckBox(tr("&Numeración automática"));
    m_numeracion->setChecked(true);
    m_datos->addWidget(m_numeracion);
}

// The length in bytes serves as the id of its button. `elegida` must be among the lengths, or no
// button starts out checked.
void ZCNuevaTablaClavePage::PonLongitudes(const QList<Longitud>& longitudes, int elegida)
{
    auto* grupo = new QGroupBox(tr("Longitud / Rango"));
    auto* layout = new QVBoxLayout(grupo);
    for (const Longitud& longitud : longitudes) {
        auto* boton = new QRadioButton(longitud.texto);
        boton->setChecked(longitud.bytes == elegida);
        m_longitudes->addButton(boton, longitud.bytes);
        layout->addWidget(boton);
    }
    m_datos->addWidget(grupo);
}

const ZCStringsMapIdiomas& ZCNuevaTablaClavePage::GetNombresCampo() const { return m_campo->getStringsMapIdiomas(); }
const ZCStringsMapIdiomas& ZCNuevaTablaClavePage::GetNombresIndice() const { return m_indice->getStringsMapIdiomas(); }
bool ZCNuevaTablaClavePage::EsNumeracionAutomatica() const { return m_numeracion && m_numeracion->isChecked(); }
// checkedId is -1 when no button is checked, as on a page without lengths; qMax turns that into 0.
int ZCNuevaTablaClavePage::GetLongitud() const { return qMax(0, m_longitudes->checkedId()); }

ZCIdentificadorRef ZCNuevaTablaClavePage::GetIdTablaPadre() const
{
    return m_padre ? GetTablaElegida(m_padre) : ZCIdentificadorRef();
}

ZCWizardPage* ZCNuevaTablaClavePage::nextPage() { return m_wizard->GetDescripcionPage(); }

// A page without a parent box passes that test; with one, index -1, as in an empty box, holds the
// wizard back.
bool ZCNuevaTablaClavePage::isComplete()
{
    return (!m_padre || m_padre->currentIndex() >= 0) && EstaRelleno(m_campo) && EstaRelleno(m_indice);
}

#include "moc_ZCNuevaTablaClavePage.cpp"
