#include "basegui/app/ZCWizardPage.h"

ZCWizardPage::ZCWizardPage(QWidget* pWizard) : QWidget(pWizard) { hide(); }
